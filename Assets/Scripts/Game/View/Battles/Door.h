// Opens as long as somebody stands in it: sets "Open" of the animator beside it. Needs a trigger on its object.
#pragma once

#include "Game/Data/Ids/UnitsGroup.h"
#include "engine/scene/Collider.h"

namespace Game::Controller {
class ScheduleController;
}

namespace Game::View {

class Door : public Engine::Component, public Engine::TriggerListener {
public:
    void OnTriggerEnter(Engine::Collider& body) override;
    void OnTriggerExit(Engine::Collider& body) override;

    static void Describe(Engine::Description<Door>& d);

private:
    void Open(bool isOpen) const;

    int count = 0; // of those who are in it
};

// As long as a job of the day goes on, it opens only for those who may come in or out.
class IsolationDoor final : public Door {
public:
    void OnTriggerEnter(Engine::Collider& body) override;

    static void Describe(Engine::Description<IsolationDoor>& d);

private:
    bool IsGuarding() const;
    bool CanOpen(const Engine::SceneObject& object) const;

    Data::JobId* isolationJobId = nullptr;
    Data::UnitsGroup *groupCanEnter = nullptr, *groupCanExit = nullptr;
    Controller::ScheduleController* schedule = nullptr; // injected
};

} // namespace Game::View
