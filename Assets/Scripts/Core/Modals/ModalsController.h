// The stack of open windows, the first at the bottom. All windows are shown through it:
//
//     modals.Show<ShopModal>(StoreCategory::Chests);
//
// makes the window whose topmost object has a ShopModal. Its components are injected with the arguments, and with what
// the scope of the stack knows.
#pragma once

#include "Core/Modals/CanvasModal.h"
#include "Core/Modals/ModalArguments.h"
#include "Core/Modals/ModalsInfo.h"

#include <concepts>
#include <map>
#include <memory>
#include <vector>

namespace Engine {
class Scene;
}

namespace Core {

class ModalsController : public Engine::Trackable {
public:
    // Windows stand in that scene; without one, in the active scene.
    ModalsController(const ModalsInfo& info, Engine::Scope& container, Engine::Scene* scene);
    void Start();

    // After each window that came, went or moved.
    Engine::Event<> OnStackChanged;
    const std::vector<CanvasModal*>& Stack() const { return stack; }
    // None when no window is open.
    CanvasModal* StackTop() const { return stack.empty() ? nullptr : stack.back(); }
    bool IsOnTop(const Engine::Class& behaviour) const;

    // The window's T: that of an open reusable window, or of a new one. None, with an error in the log, when not
    // exactly one kind of window has a T. A new window enters the stack before its first frame, not yet in this call.
    template <std::derived_from<Engine::Component> T, class... Arguments>
    T* Show(const Arguments&... arguments) {
        return static_cast<T*>(Show(Engine::Class::Of<T>(), ModalArguments(arguments...)));
    }
    // The T of a new window made from that template. When it has none, that is logged and the window stays open.
    template <std::derived_from<Engine::Component> T, class... Arguments>
    T* Show(const Engine::Template& modal, const Arguments&... arguments) {
        return static_cast<T*>(Show(modal, Engine::Class::Of<T>(), ModalArguments(arguments...)));
    }
    Engine::Component* Show(const Engine::Class& behaviour, const ModalArguments& arguments);
    Engine::Component* Show(const Engine::Template& modal, const Engine::Class& behaviour,
                            const ModalArguments& arguments);
    CanvasModal& Show(const Engine::Template& modal, const ModalArguments& arguments);

    // Reactions to new windows with a T: called when the window is injected, before it is in the stack.
    template <std::derived_from<Engine::Component> T>
    using ShowReaction = Engine::Callback<void(CanvasModal*, T*)>;
    template <std::derived_from<Engine::Component> T>
    void ListenShow(const ShowReaction<T>& reaction) {
        ReactionsTo<T>().event.AddListener(reaction);
    }
    template <std::derived_from<Engine::Component> T>
    void ForgetShow(const ShowReaction<T>& reaction) {
        ReactionsTo<T>().event.RemoveListener(reaction);
    }

private:
    friend class CanvasModal;
    struct Reactions {
        virtual ~Reactions() = default;
        virtual void React(CanvasModal& modal, Engine::Component& behaviour) = 0;
    };
    template <class T>
    struct ReactionsOf : Reactions {
        Engine::Event<CanvasModal*, T*> event;
        void React(CanvasModal& modal, Engine::Component& behaviour) override {
            event(&modal, static_cast<T*>(&behaviour));
        }
    };
    template <class T>
    ReactionsOf<T>& ReactionsTo() {
        auto& reactions = showReactions[&Engine::Class::Of<T>()];
        if (!reactions)
            reactions = std::make_unique<ReactionsOf<T>>();
        return static_cast<ReactionsOf<T>&>(*reactions);
    }

    void PushTop(CanvasModal& modal);
    void Pop(CanvasModal& modal);
    void RecalculateDrawOrders();

    const ModalsInfo& info;
    Engine::Scope& container;
    Engine::Scene* scene;
    std::vector<CanvasModal*> stack;
    std::map<const Engine::Class*, std::unique_ptr<Reactions>> showReactions;
};

} // namespace Core
