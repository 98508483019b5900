/*
 * Hands an address to the device and raises OnLoaded within the same call, so listeners must
 * subscribe before LoadURL.
 */
#include "packages/help-pages/WebView.h"

#include "engine/device/Device.h"
#include "engine/runtime/Program.h"

namespace Korvane::WebViewFaq {

void WebView::LoadURL(const std::string& address) {
    Engine::Program::Part<Engine::Device>().OpenLink(address);
    OnLoaded(address);
}

void WebView::Describe(Engine::Description<WebView>& d) {
    d.Bases<Component>();
}

} // namespace Korvane::WebViewFaq
