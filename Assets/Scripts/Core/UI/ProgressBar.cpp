#include "Core/UI/ProgressBar.h"

#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"

namespace Core {

using namespace Engine;

void ProgressBar::OnCreate() {
    slider = Object().Get<Slider>();
    if (slider)
        slider->OnValueChanged.AddListener(this, &ProgressBar::UpdateInfo);
    UpdateInfo();
}

void ProgressBar::Init(float minValue, float maxValue) {
    if (slider)
        slider->SetRange(minValue, maxValue);
    UpdateInfo();
}

void ProgressBar::SetValue(float value) {
    if (slider)
        slider->SetValue(value);
}

void ProgressBar::UpdateInfo() {
    if (!info || !slider)
        return;
    if (slider->isWhole)
        info->SetText(Format("{0}/{1}", slider->GetValue(), slider->Maximum()));
    else
        info->SetText(FormatArgument(slider->GetNormalized()).ToString("P" + std::to_string(precision)));
}

void ProgressBar::Describe(Description<ProgressBar>& d) {
    d.Bases<Component>();
    d.Authored<&ProgressBar::info, &ProgressBar::precision>();
}

} // namespace Core
