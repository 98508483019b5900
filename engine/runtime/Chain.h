// A ring of links that live inside other objects: joining and leaving cost a few pointers and no memory.
#pragma once

namespace Engine {

class Link {
public:
    Link() = default;
    // A copy is a new link that belongs to no chain yet.
    Link(const Link&) {}
    Link& operator=(const Link&) = delete;
    ~Link() { Unlink(); }

    void Unlink() {
        if (!before)
            return;
        before->after = after;
        after->before = before;
        before = after = nullptr;
    }

private:
    friend class Chain;
    Link* before = nullptr;
    Link* after = nullptr;
};

class Chain {
public:
    Chain() { ends.before = ends.after = &ends; }
    Chain(const Chain&) = delete;
    Chain& operator=(const Chain&) = delete;
    ~Chain() {
        while (Link* link = First())
            link->Unlink();
    }

    Link* First() { return ends.after == &ends ? nullptr : ends.after; }
    void Append(Link& link) {
        link.Unlink();
        link.before = ends.before;
        link.after = &ends;
        ends.before = ends.before->after = &link;
    }
    // Moves all links of the other chain to the end of this one.
    void TakeAll(Chain& other) {
        if (!other.First())
            return;
        other.ends.after->before = ends.before;
        other.ends.before->after = &ends;
        ends.before->after = other.ends.after;
        ends.before = other.ends.before;
        other.ends.before = other.ends.after = &other.ends;
    }

private:
    Link ends;
};

} // namespace Engine
