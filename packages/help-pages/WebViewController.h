// The help pages, in the language of the player's device. A panel stands behind them while they load.
#pragma once

#include "engine/scene/References.h"
#include "packages/help-pages/WebView.h"
#include "packages/helpers/Singletons/SingletonBehaviour.h"
#include "packages/localization/SystemLanguage.h"

namespace Korvane::WebViewFaq {

class WebViewController final : public Helpers::SingletonBehaviour<WebViewController> {
public:
    // Opens that page, or else the one of the player's language. Without a page it does nothing.
    static void Show(const std::string& url = "");
    static void Hide();

    // The page of the player's language, or else the first one; empty when there is none. The run's settings replace
    // the authored pages: {"helpPages": {"English": "https://..."}}.
    std::string GetUrl() const;

    static void Describe(Engine::Description<WebViewController>& d);

protected:
    void OnCreate() override;

private:
    struct UrlConfig {
        Localization::SystemLanguage language{};
        std::string url;
        static void Describe(Engine::Description<UrlConfig>& d);
    };
    // Whether it was made now.
    bool InitObject();
    Engine::Task<> ShowErrorLater(Engine::CancellationToken);
    void ShowError();

    std::vector<UrlConfig> languages;
    Engine::Ref<Engine::SceneObject> backgoundCanvas, loadingMessage, errorMessage; // the panel; each may be missing
    Engine::Ref<WebView> webViewObject;
    Engine::CancellationSource waiting{Lifetime()};
};

// Makes this library's classes known to files.
void RegisterHelpPages();

} // namespace Korvane::WebViewFaq
