// Hands out the lowest free index: the numbers of units, items and other things that come and go.
#pragma once

#include <set>

namespace Core {

class IndicesPool {
public:
    // Takes the lowest free index.
    int Retain() {
        while (!indices.insert(dirtyIndex).second)
            ++dirtyIndex;
        return dirtyIndex;
    }
    // Takes this very index; false when it is taken already.
    bool TryRetain(int index) { return indices.insert(index).second; }
    void Release(int index) {
        if (indices.erase(index) && index < dirtyIndex)
            dirtyIndex = index;
    }

private:
    std::set<int> indices;
    int dirtyIndex = 0; // no index below is free
};

} // namespace Core
