#include "game/tools/debug/debug_widgets.h"

#include <algorithm>
#include <charconv>

#include "engine/core/log.h"
#include "engine/store/key_value_store.h"
#include "game/base/routines.h"
#include "game/core/text/localized_constants.h"
#include "game/tools/debug/debug_constructor.h"
#include "game/tools/debug/debug_inputs.h"
#include "game/widgets/button.h"
#include "game/widgets/timer_widget.h"

namespace game {
namespace {

KeyValueStore& Store() { return KeyValueStore::Shared(); }

std::string TimeInFull(std::chrono::milliseconds span) {
    using Constants = LocalizedConstants;
    const LocalizedString* units[]{&Constants::TimerDays, &Constants::TimerHours, &Constants::TimerMinutes,
                                   &Constants::TimerSeconds};
    std::string text;
    for (int dimension = 3; dimension >= 0; --dimension)
        text += (text.empty() ? "" : " ") +
                std::to_string(PairTimeFormatter::GetTimeSpanDimensionValue(span, dimension)) +
                std::string(*units[3 - dimension]);
    return text;
}

}  // namespace

void UIDebugGroup::ClearData() {
    for (const Ref<UIDebugElement>& element : elements_) {
        if (auto* widget = dynamic_cast<UIDebugWidget*>(element.Get())) widget->Reset();
        if (auto* group = dynamic_cast<UIDebugGroup*>(element.Get())) group->ClearData();
    }
}

// --- widgets without a saved value

void UIDebugButtonWidget::Init(const std::string& label, const std::string& hotkeyLabel,
                               std::function<void()> act) {
    buttonName->text = label;
    hotkeyLabelName->text = hotkeyLabel;
    buttonComponent->Clicked.Add(this, std::move(act));
}

void UIDebugEnumButtonWidget::Init(const std::string& label, std::function<void()> act) {
    buttonName->text = label;
    buttonComponent->Clicked.Add(this, std::move(act));
}

void UIDebugTimerWidget::Init(LocalTimer* localTimer) {
    if (localTimer) timer->SetTimer(*localTimer, &TimeInFull);
}

// --- widgets with a saved value

void UIDebugPersistentWidget::InitInternal(const std::string& label, double initialValue) {
    label_ = label;
    data_ = initialValue_ = initialValue;
    if (storeData) CoroutineHost::instance->StartRoutine(TellSaved(this));
}

Routine UIDebugPersistentWidget::TellSaved(Ref<UIDebugPersistentWidget> widget) {
    widget->data_ = widget->LoadData();
    co_await NextTick();
    if (!widget) co_return;
    widget->Updated(widget->data_);
    widget->RefreshUI();
}

void UIDebugPersistentWidget::SetData(double value) {
    data_ = value;
    SaveData();
    Updated(value);
}

void UIDebugPersistentWidget::Reset() {
    data_ = initialValue_;
    ClearSavedData();
}

void UIDebugPersistentWidget::ClearSavedData() {
    Store().Delete(Keyword());
    RefreshUI();
}

// --- numbers

void UIDebugNumberWidget::Init(const std::string& label, double initial, bool wholeNumbers, Range range) {
    wholeNumbers_ = wholeNumbers;
    labelText->text = label;
    InitInternal(label, initial);
    slider->Object().SetActive(!range.IsEmpty());
    slider->min = static_cast<float>(range.min);
    slider->max = static_cast<float>(range.max);
    slider->wholeNumbers = wholeNumbers;
    RefreshUI();
    slider->Moved.Add<&UIDebugNumberWidget::OnSlid>(this);
    input->Edited.Add<&UIDebugNumberWidget::OnEdited>(this);
}

std::string UIDebugNumberWidget::ShortText(double value, bool wholeNumber) {
    constexpr size_t kRoom = 4;
    if (wholeNumber) return std::to_string(static_cast<long long>(value)).substr(0, kRoom);
    char digits[400];
    const auto end =
        std::to_chars(digits, std::end(digits), static_cast<float>(value), std::chars_format::fixed);
    const std::string text(digits, end.ptr);
    const size_t point = text.find('.');
    return text.substr(0, point >= 1 && point < kRoom ? kRoom + 1 : kRoom);
}

void UIDebugNumberWidget::RefreshUI() {
    input->Show(ShortText(Data(), wholeNumbers_));
    if (slider->Object().ActiveSelf()) slider->Show(Data());
}

void UIDebugNumberWidget::OnEdited(const std::string& text) {
    double value = 0;
    int whole = 0;
    const char* end = text.data() + text.size();
    const auto read =
        wholeNumbers_ ? std::from_chars(text.data(), end, whole) : std::from_chars(text.data(), end, value);
    if (read.ec == std::errc() && read.ptr == end) SetData(wholeNumbers_ ? whole : value);
    RefreshUI();
}

void UIDebugNumberWidget::OnSlid(float value) {
    SetData(wholeNumbers_ ? std::trunc(value) : value);
    RefreshUI();
}

void UIDebugNumberWidget::SaveData() {
    if (wholeNumbers_) return Store().Set(Keyword(), static_cast<int32_t>(Data()));
    Store().Set(Keyword(), static_cast<float>(Data()));
}
double UIDebugNumberWidget::LoadData() const {
    if (wholeNumbers_) return Store().Get(Keyword(), static_cast<int32_t>(Data()));
    return Store().Get(Keyword(), static_cast<float>(Data()));
}
void UIDebugNumberWidget::ClearSavedData() {
    UIDebugPersistentWidget::ClearSavedData();
    Updated(Data());
}

// --- toggles

void UIDebugToggleWidget::Init(const std::string& label, const std::string& hotkeyLabel, bool initial,
                               std::function<void(bool)> action) {
    buttonName->text = label;
    hotkeyLabelName->text = hotkeyLabel;
    action_ = std::move(action);
    InitInternal(label, initial);
    RefreshUI();
    buttonComponent->Clicked.Add(this, [this] {
        SetData(Data() == 0);
        RefreshUI();
        action_(Data() != 0);
    });
}

void UIDebugToggleWidget::SaveData() {
    Store().Set(Keyword(), static_cast<int32_t>(Data()));
    Log::Info(Keyword());
}
double UIDebugToggleWidget::LoadData() const {
    return Store().Get(Keyword(), static_cast<int32_t>(Data())) == 1 ? 1 : 0;
}
void UIDebugToggleWidget::ClearSavedData() {
    UIDebugPersistentWidget::ClearSavedData();
    action_(Data() != 0);
}

// --- enumerations

void UIDebugEnumWidget::Init(UIDebugGroup& parentGroup, std::vector<Choice> choices, int value,
                             LayoutStyle layoutStyle, std::function<void(int)> act,
                             const std::string& label) {
    using Builder = UIDebugConstructorExtensions;
    choices_ = std::move(choices);
    InitInternal(label, value);
    UIDebugGroup* group = nullptr;
    switch (layoutStyle) {
        case LayoutStyle::Vertical:
            group = Builder::AddVerticalGroup(&parentGroup, label);
            break;
        case LayoutStyle::Horizontal:
            group = Builder::AddHorizontalGroup(&parentGroup, label);
            break;
        case LayoutStyle::Grid:
            group = Builder::AddGridGroup(&parentGroup, label);
            break;
        default:
            throw OutOfRangeError("layoutStyle");
    }
    for (const Choice& choice : choices_)
        buttons_.push_back(Builder::AddEnumButtonWidget(group, choice.name, [this, act, one = choice.value] {
            act(one);
            SetData(one);
            RefreshUI();
        }));
    RefreshUI();
}

int UIDebugEnumWidget::PositionOf(double value) const {
    const auto found = std::ranges::find(choices_, static_cast<int>(value), &Choice::value);
    return static_cast<int>(found - choices_.begin());
}

void UIDebugEnumWidget::RefreshUI() {
    for (size_t i = 0; i < buttons_.size(); ++i) buttons_[i]->look.Show(choices_[i].value == Data());
}
void UIDebugEnumWidget::SaveData() { Store().Set(Keyword(), PositionOf(Data())); }
double UIDebugEnumWidget::LoadData() const {
    const auto position = static_cast<size_t>(Store().Get(Keyword(), PositionOf(Data())));
    return position < choices_.size() ? choices_[position].value : Data();
}
void UIDebugEnumWidget::ClearSavedData() {
    UIDebugPersistentWidget::ClearSavedData();
    if (const auto position = static_cast<size_t>(PositionOf(Data())); position < buttons_.size())
        buttons_[position]->buttonComponent->Clicked();
}

}  // namespace game
