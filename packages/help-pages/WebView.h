// A page that is shown over the game. A computer has a browser for that, so here it opens there and counts as loaded at
// once.
#pragma once

#include "engine/canvas/Rectangle.h"

namespace Korvane::WebViewFaq {

class WebView final : public Engine::Component {
public:
    // From the page's own script.
    Engine::Event<std::string> OnMessage;
    Engine::Event<std::string> OnError, OnHttpError;
    // With the address.
    Engine::Event<std::string> OnLoaded;

    Engine::Padding margins; // that it leaves free on the screen, in pixels
    bool isVisible = false;

    void LoadURL(const std::string& address);

    static void Describe(Engine::Description<WebView>& d);
};

} // namespace Korvane::WebViewFaq
