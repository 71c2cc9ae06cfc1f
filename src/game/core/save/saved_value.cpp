#include "game/core/save/saved_value.h"

#include "game/core/save/deep_save.h"

namespace game {
namespace {
using Wrappers = std::vector<Ref<PrefsWrapperBase>>;

// Functions, so that the lists exist as soon as a saved value is constructed.
Wrappers& WrappersToOverride() {
    static Wrappers wrappers;
    return wrappers;
}
Wrappers& DeepSaveWrappers() {
    static Wrappers wrappers;
    return wrappers;
}

// Destroyed values are removed now and then: some live only as long as their level, and many levels may be
// played before the list is cleared.
void Add(Wrappers& wrappers, PrefsWrapperBase& wrapper) {
    if (wrappers.size() == wrappers.capacity()) std::erase(wrappers, nullptr);
    wrappers.push_back(&wrapper);
}

void ForEach(const Wrappers& wrappers, void (PrefsWrapperBase::*call)()) {
    for (const Ref<PrefsWrapperBase>& wrapper : wrappers)
        if (wrapper) ((*wrapper).*call)();
}

// The store knows no bool, so one is stored as an int.
template <typename T>
using Stored = std::conditional_t<std::is_same_v<T, bool>, int, T>;
}  // namespace

PrefsWrapperBase::PrefsWrapperBase() { Add(WrappersToOverride(), *this); }

void PrefsWrapperBase::AddToDeepSaveWrappers() { Add(DeepSaveWrappers(), *this); }

void PrefsWrapperBase::OverrideAllValues() {
    ForEach(WrappersToOverride(), &PrefsWrapperBase::OverrideValue);
    WrappersToOverride().clear();
}
void PrefsWrapperBase::OverrideAllPrefs() {
    ForEach(WrappersToOverride(), &PrefsWrapperBase::OverridePrefs);
    WrappersToOverride().clear();
}
void PrefsWrapperBase::SubscribeEvents() {
    ForEach(DeepSaveWrappers(), &PrefsWrapperBase::SubscribeDeepSaveEvents);
}
void PrefsWrapperBase::UnsubscribeEvents() {
    ForEach(DeepSaveWrappers(), &PrefsWrapperBase::UnsubscribeDeepSaveEvents);
}
void PrefsWrapperBase::ClearDeepSaveWrappers() { DeepSaveWrappers().clear(); }
void PrefsWrapperBase::ResetEventValuesToDefault() {
    ForEach(DeepSaveWrappers(), &PrefsWrapperBase::ResetEventValueToDefault);
}

template <typename T>
T PrefsWrapper<T>::GetPrefsValue(const std::string& key) const {
    const Stored<T> stored = KeyValueStore::Shared().Get(key, static_cast<Stored<T>>(defaultValue_));
    if constexpr (std::is_same_v<T, bool>) {
        return stored == 1;
    } else {
        return stored;
    }
}

template <typename T>
void PrefsWrapper<T>::SetPrefsValue(const std::string& key, const T& value) {
    KeyValueStore::Shared().Set(key, static_cast<Stored<T>>(value));
}

template <typename T>
void PrefsWrapper<T>::OverridePrefs() {
    SetPrefsValue(Key, existInJson_ ? value_ : defaultValue_);
    existInJson_ = true;
}

template <typename T>
void PrefsWrapper<T>::OverrideValue() {
    existInJson_ = true;
    value_ = GetPrefsValue(Key);
}

template <typename T>
void PrefsWrapperDeepSave<T>::SaveInDeepSave(LevelFlowType type) {
    if (type != LevelFlowType::Core && type != LevelFlowType::EventTesla) return;
    const bool core = type == LevelFlowType::Core;
    // Asks Value() and not the cache, since the current value may be a default that has changed in play.
    const T current = this->Value();
    this->SetPrefsValue(core ? DeepSaveKey() : EventDeepSaveKey(), current);
    (core ? deepSaveValue_ : eventDeepSaveValue_) = current;
    KeyValueStore::Shared().Delete(this->Key);
    this->value_ = this->defaultValue_;
}

template <typename T>
void PrefsWrapperDeepSave<T>::LoadFromDeepSave(LevelFlowType type) {
    if (type == LevelFlowType::Core) this->SetValue(deepSaveValue_);
    if (type == LevelFlowType::EventTesla) this->SetValue(eventDeepSaveValue_);
}

template <typename T>
void PrefsWrapperDeepSave<T>::OverridePrefs() {
    const bool inJson = this->existInJson_;
    PrefsWrapper<T>::OverridePrefs();
    this->SetPrefsValue(DeepSaveKey(), inJson ? deepSaveValue_ : this->defaultValue_);
    this->SetPrefsValue(EventDeepSaveKey(),
                        inJson && eventValueInJson_ ? eventDeepSaveValue_ : this->defaultValue_);
    eventValueInJson_ = true;
}

template <typename T>
void PrefsWrapperDeepSave<T>::OverrideValue() {
    PrefsWrapper<T>::OverrideValue();
    eventValueInJson_ = true;
    deepSaveValue_ = this->GetPrefsValue(DeepSaveKey());
    eventDeepSaveValue_ = this->GetPrefsValue(EventDeepSaveKey());
}

template <typename T>
void PrefsWrapperDeepSave<T>::ResetEventValueToDefault() {
    eventDeepSaveValue_ = this->defaultValue_;
    this->SetPrefsValue(EventDeepSaveKey(), this->defaultValue_);
}

template <typename T>
void PrefsWrapperDeepSave<T>::SubscribeDeepSaveEvents() {
    StateDeepSave::Loaded.Add<&PrefsWrapperDeepSave::LoadFromDeepSave>(this);
    StateDeepSave::Saved.Add<&PrefsWrapperDeepSave::SaveInDeepSave>(this);
}

template <typename T>
void PrefsWrapperDeepSave<T>::UnsubscribeDeepSaveEvents() {
    StateDeepSave::Loaded.Remove<&PrefsWrapperDeepSave::LoadFromDeepSave>(this);
    StateDeepSave::Saved.Remove<&PrefsWrapperDeepSave::SaveInDeepSave>(this);
}

void PrefsWrapperCharacterStat::Clear() {
    KeyValueStore::Shared().Delete(Key);
    value_ = defaultValue_;
}

template class PrefsWrapper<int>;
template class PrefsWrapper<float>;
template class PrefsWrapper<bool>;
template class PrefsWrapper<std::string>;
template class PrefsWrapperDeepSave<int>;
template class PrefsWrapperDeepSave<float>;
template class PrefsWrapperDeepSave<bool>;
template class PrefsWrapperDeepSave<std::string>;

}  // namespace game
