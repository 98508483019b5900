/*
 * Show picks a page, makes the WebView if there is none yet and loads it; the view's OnLoaded
 * listener makes it visible, and the panel's objects are switched on around it. Show and Hide are
 * static, work through the singleton's Instance() and do nothing without one. OnCreate settles the
 * list of pages that GetUrl later chooses from.
 */
#include "packages/help-pages/WebViewController.h"

#include "engine/device/Screen.h"
#include "engine/runtime/Settings.h"

#include <cmath>

namespace Korvane::WebViewFaq {

using namespace Engine;

constexpr double SecondsToLoad = 10;
constexpr float PanelHeight = 0.15f; // of the screen; the page leaves it free

static void Switch(const Ref<SceneObject>& object, bool on) {
    if (object)
        object->SetActive(on);
}

void WebViewController::OnCreate() {
    SingletonBehaviour::OnCreate();
    // Hide works on Instance(), so a duplicate that went on would close the panel of the one in
    // use.
    if (Instance() != this)
        return;
    std::vector<UrlConfig> told;
    for (const auto& [name, url] : Settings::Addresses("helpPages"))
        if (const auto language = Localization::TryGetLanguage(name))
            told.push_back({*language, url});
    // The authored list is replaced whole, not merged: if the settings name only French, an
    // authored English page is gone. It stays when the settings gave no page with a known
    // language.
    if (!told.empty())
        languages = std::move(told);
    Hide();
}

std::string WebViewController::GetUrl() const {
    const auto own = std::ranges::find(languages, Localization::DeviceLanguage(), &UrlConfig::language);
    if (own != languages.end())
        return own->url;
    return languages.empty() ? "" : languages.front().url;
}

bool WebViewController::InitObject() {
    // The listeners below are added once, together with the view; a second set would handle each
    // event twice.
    if (webViewObject)
        return false;
    WebView& view = Object().GetOrAdd<WebView>();
    webViewObject = &view;
    // A screen 768 pixels high leaves 115 free, 115.2 rounded down. It is worked out only here,
    // when the view is made.
    view.margins.top = std::floor(Program::Part<Screen>().Size().y * PanelHeight);
    view.OnMessage.AddListener(this, [&view](const std::string& message) {
        Log::Info("CallFromJS[" + message + "]");
        if (message == "close")
            view.isVisible = false;
    });
    view.OnError.AddListener(this, [](const std::string& error) { Log::Info("CallOnError[" + error + "]"); });
    view.OnHttpError.AddListener(this, [](const std::string& error) { Log::Info("CallOnHttpError[" + error + "]"); });
    view.OnLoaded.AddListener(this, [&view](const std::string& address) {
        Log::Info("CallOnLoaded[" + address + "]");
        view.isVisible = address != "about:blank";
    });
    return true;
}

void WebViewController::Show(const std::string& url) {
    WebViewController* const controller = IsInstanced() ? Instance() : nullptr;
    const std::string page = controller && url.empty() ? controller->GetUrl() : url;
    if (!controller || page.empty())
        return;
    // LoadURL raises OnLoaded before it returns, so the listeners have to be there first.
    controller->InitObject();
    Log::Info("Load URL: " + page);
    controller->webViewObject->LoadURL(page);
    Switch(controller->backgoundCanvas, true);
    Switch(controller->loadingMessage, true);
    // Takes back what ShowError may have left from an earlier page.
    Switch(controller->errorMessage, false);
    controller->ShowErrorLater(controller->waiting.Restart()).Forget();
}

void WebViewController::Hide() {
    if (!IsInstanced())
        return;
    Switch(Instance()->backgoundCanvas, false);
    // There is no view before the first Show, as when OnCreate calls this.
    if (WebView* const view = Instance()->webViewObject.Get())
        view->isVisible = false;
}

Task<> WebViewController::ShowErrorLater(CancellationToken) {
    co_await Delay(SecondsToLoad);
    ShowError();
}

void WebViewController::ShowError() {
    Switch(loadingMessage, false);
    Switch(errorMessage, true);
}

void WebViewController::UrlConfig::Describe(Description<UrlConfig>& d) {
    d.Authored<&UrlConfig::language, &UrlConfig::url>();
}

void WebViewController::Describe(Description<WebViewController>& d) {
    d.Bases<Component>();
    d.Authored<&WebViewController::languages, &WebViewController::backgoundCanvas, &WebViewController::loadingMessage,
               &WebViewController::errorMessage>();
}

void RegisterHelpPages() {
    Class::Register<WebViewController, WebView>();
}

} // namespace Korvane::WebViewFaq
