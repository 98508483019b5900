// Steward Pip waves at the gate while a location is being prepared. Covers everything from Open to Close.
#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Fill.h"
#include "engine/canvas/Text.h"

namespace Game::UI {

// Marks whatever is to be seen only while something loads.
class LoadingUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<LoadingUI>& d) { d.Bases<Component>(); }
};

class LoadingScreen : public Engine::Component {
public:
    void Open();
    // From 0 to 1. The bar glides there.
    void SetProgress(float newProgress) { progress = newProgress; }
    // Something is wrong with the location: the screen says so and stays until it is opened again.
    void ShowFailure();
    // The bar runs to its end, then the screen fades out.
    void Close();

    static void Describe(Engine::Description<LoadingScreen>& d);

protected:
    void OnEnable() override;
    void OnFrame() override;

private:
    void ShowNextLine();

    Engine::Ref<Engine::CanvasGroup> group;
    Engine::Ref<Engine::Fill> bar;
    Engine::Ref<Engine::Text> percent, line;
    Engine::Ref<Engine::SceneObject> arm;  // it waves
    Engine::Ref<Engine::SceneObject> head; // it nods along
    std::vector<std::string> lines;        // keys of what the house is busy with, one after the other

    float progress = 0, shown = 0;
    double time = 0, lineTime = 0;
    size_t nextLine = 0;
    bool isClosing = false, hasFailed = false;
};

} // namespace Game::UI
