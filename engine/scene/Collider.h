// A room that an object takes up without being seen: what fingers hit, what triggers feel, and triggers themselves.
#pragma once

#include "engine/scene/Matrix.h"
#include "engine/scene/References.h"

#include <optional>

namespace Engine {

class ModelView;

enum class ColliderKind {
    Tap,     // fingers hit it, nothing else notices it
    Body,    // fingers hit it, triggers feel it
    Trigger, // feels the bodies that walk into it and out of it
};

class Collider : public Component {
public:
    // In the object's own axes. A round one is an upright cylinder as wide as size.x.
    Vector3 center;
    Vector3 size{1, 1, 1};
    bool isRound = false;
    // Whom fingers hit there: while he lies or leans, it lies or leans with his first joint. Triggers don't notice.
    Ref<ModelView> figure;

    ColliderKind Kind() const { return kind; }
    void SetKind(ColliderKind newKind);

    // The first one that a finger hits along a ray, counted from its beginning on.
    static Collider* Hit(Vector3 from, Vector3 direction);
    // How far along the ray it is hit.
    std::optional<float> HitAt(Vector3 from, Vector3 direction) const;
    // Where a finger aims at it.
    Vector3 Middle() const { return PlaceForFingers().Point(center); }
    // Whether a body reaches into it.
    bool Touches(const Collider& body) const;

    static void Describe(Description<Collider>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Colliders;
    Matrix PlaceForFingers() const;

    ColliderKind kind = ColliderKind::Tap;
    bool isAtWork = false;
    std::vector<Collider*> touched; // the triggers that a body is in, or the bodies that are in a trigger
};

// Components on the object of a trigger that want to know who comes and goes. Everybody who came also goes, be it that
// one of both is switched off or destroyed.
class TriggerListener {
public:
    virtual ~TriggerListener() = default;
    virtual void OnTriggerEnter(Collider& body) = 0;
    virtual void OnTriggerExit(Collider& body) = 0;
};

} // namespace Engine
