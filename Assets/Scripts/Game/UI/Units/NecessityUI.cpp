#include "Game/UI/Units/NecessityUI.h"

#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Params/ParamInfo.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Slider.h"

namespace Game::UI {

namespace {

constexpr float FullBar = 100;

void PutMark(Engine::Rectangle* mark, float height) {
    if (mark)
        mark->anchorMin.y = mark->anchorMax.y = 1 - height;
}

} // namespace

void NecessityUI::OnCreate() {
    if (!bar || !fill)
        return;
    bar->OnValueChanged.AddListener(this, &NecessityUI::SetFillColor);
    SetFillColor();
}

void NecessityUI::Init(const Data::ParamInfo& paramInfo, Korvane::Helpers::IReadOnlyReactive<double>& reactiveValue) {
    if (icon) {
        icon->SetName(paramInfo.icon);
        icon->SetColor(paramInfo.iconColor);
    }
    if (const auto necessity = necessitiesInfo->TryGet(locationId, paramInfo.id)) {
        const float critical = necessity->thresholdCritical / FullBar;
        const float between = (critical + necessity->thresholdFatal / FullBar) / 2;
        PutMark(serifCritical.Get(), critical);
        PutMark(serifFatal.Get(), between);
        if (!colors.keys.empty())
            colors.keys[0].time = between;
        if (colors.keys.size() > 1)
            colors.keys[1].time = critical;
    } else {
        for (const auto& mark : {serifCritical, serifFatal})
            if (mark)
                mark->Object().SetActive(false);
        colors.keys = {{0, paramInfo.additionalColor}};
    }
    SetScaleRange(necessitiesInfo->range.min, necessitiesInfo->range.max);
    reactiveValue.Watch(this, &NecessityUI::SetParamValue);
    SetFillColor();
}

void NecessityUI::SetScaleRange(float min, float max) {
    bar->SetRange(min, max);
    SetParamValue(value);
}

void NecessityUI::SetParamValue(double newValue) {
    value = newValue;
    bar->SetValue(float(value));
}

void NecessityUI::SetFillColor() {
    if (fill)
        fill->SetColor(colors.Evaluate(bar->GetNormalized()));
}

void NecessityUI::Describe(Engine::Description<NecessityUI>& d) {
    d.Bases<Component>();
    d.Authored<&NecessityUI::bar, &NecessityUI::icon, &NecessityUI::fill, &NecessityUI::serifCritical,
               &NecessityUI::serifFatal, &NecessityUI::colors>();
    d.Injected(&NecessityUI::necessitiesInfo, &NecessityUI::locationId);
}

} // namespace Game::UI
