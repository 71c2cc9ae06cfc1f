#pragma once
#include <string>

#include "engine/core/ref.h"
#include "engine/store/key_value_store.h"
#include "game/base/game.h"
#include "game/core/types/flow_types.h"

namespace game {

// The base of PrefsWrapper, with functions that act on many saved values at once.
class PrefsWrapperBase : public Tracked {
public:
    PrefsWrapperBase();
    PrefsWrapperBase(const PrefsWrapperBase&) = delete;
    PrefsWrapperBase& operator=(const PrefsWrapperBase&) = delete;

    virtual void SetToDefault() = 0;
    // Writes the cache to the store, or the default when the cache was never read.
    virtual void OverridePrefs() = 0;
    virtual void OverrideValue() = 0;  // reads the cache from the store
    virtual void ResetEventValueToDefault() {}
    virtual void SubscribeDeepSaveEvents() {}
    virtual void UnsubscribeDeepSaveEvents() {}

    // These two act on the values constructed since either was last called, in the order of construction.
    static void OverrideAllValues();
    static void OverrideAllPrefs();
    // These act on the stash-capable values constructed since the last ClearDeepSaveWrappers().
    static void SubscribeEvents();
    static void UnsubscribeEvents();
    static void ClearDeepSaveWrappers();
    static void ResetEventValuesToDefault();  // empties the tower event's stash

protected:
    void AddToDeepSaveWrappers();
};

// A value that the game keeps between runs, bound to one key of the store. Every read asks the store; a write
// is durable from the store's next flush on.
template <typename T>
class PrefsWrapper : public PrefsWrapperBase {
public:
    PrefsWrapper() = default;  // for records that get their key later
    PrefsWrapper(std::string key, T defaultValue)
        : Key(std::move(key)), defaultValue_(std::move(defaultValue)) {}

    std::string Key;

    T Value() const { return GetPrefsValue(Key); }
    void SetValue(T value) {
        SetPrefsValue(Key, value);
        value_ = std::move(value);
    }
    const T& DefaultValue() const { return defaultValue_; }

    void SetToDefault() override { SetValue(defaultValue_); }
    void OverridePrefs() override;
    void OverrideValue() override;

    // What travels in a copy of the whole state.
    template <typename Visit>
    void Fields(Visit&& field) {
        field("_value", value_);
        field("_existInJson", existInJson_);
    }

protected:
    T GetPrefsValue(const std::string& key) const;
    void SetPrefsValue(const std::string& key, const T& value);

    T value_{};                 // as last written, or read from the store or a copy
    bool existInJson_ = false;  // false: value_ was read neither from the store nor from a copy
    T defaultValue_{};
};

// A value of the run in progress: it is put into a stash when the player goes to another flow, and comes back
// with him (see ChangeFlow). It owns two more keys, one for the stash of the core loop and one for that of
// the tower event.
template <typename T>
class PrefsWrapperDeepSave : public PrefsWrapper<T> {
public:
    PrefsWrapperDeepSave() { this->AddToDeepSaveWrappers(); }
    PrefsWrapperDeepSave(std::string key, T defaultValue)
        : PrefsWrapper<T>(std::move(key), std::move(defaultValue)) {
        this->AddToDeepSaveWrappers();
    }

    std::string DeepSaveKey() const { return this->Key + "_deepsave"; }
    std::string EventDeepSaveKey() const { return this->Key + "_deepsave_event"; }

    void SaveInDeepSave(LevelFlowType type);
    void LoadFromDeepSave(LevelFlowType type);

    void OverridePrefs() override;
    void OverrideValue() override;
    void ResetEventValueToDefault() override;
    void SubscribeDeepSaveEvents() override;
    void UnsubscribeDeepSaveEvents() override;

    template <typename Visit>
    void Fields(Visit&& field) {
        PrefsWrapper<T>::Fields(field);
        field("_deepSaveValue", deepSaveValue_);
        field("_eventDeepSaveValue", eventDeepSaveValue_);
        field("_eventValueInJson", eventValueInJson_);
    }

private:
    T deepSaveValue_{};
    T eventDeepSaveValue_{};
    bool eventValueInJson_ = false;
};

using PrefsWrapperInt = PrefsWrapper<int>;
using PrefsWrapperFloat = PrefsWrapper<float>;
using PrefsWrapperBool = PrefsWrapper<bool>;
using PrefsWrapperString = PrefsWrapper<std::string>;
using PrefsWrapperDeepSaveInt = PrefsWrapperDeepSave<int>;
using PrefsWrapperDeepSaveFloat = PrefsWrapperDeepSave<float>;
using PrefsWrapperDeepSaveBool = PrefsWrapperDeepSave<bool>;
using PrefsWrapperDeepSaveString = PrefsWrapperDeepSave<std::string>;

// Goes through all saved values that a part of the state is made of.
template <typename Part, typename Visit>
void ForEachSavedValue(Part& part, const Visit& visit) {
    if constexpr (requires { part.DefaultValue(); }) {
        visit(part);
    } else if constexpr (requires { part.Fields([](const char*, auto&) {}); }) {
        part.Fields([&](const char*, auto& member) { ForEachSavedValue(member, visit); });
    } else if constexpr (requires { part.begin(); }) {
        for (auto& member : part) ForEachSavedValue(member, visit);
    }
}

// Health or armour, whose default depends on the hero and so changes in play.
class PrefsWrapperCharacterStat : public PrefsWrapperDeepSave<float> {
public:
    using PrefsWrapperDeepSave::PrefsWrapperDeepSave;
    void SetDefaultValue(float value) { defaultValue_ = value; }
    void Clear();  // reads the default from now on
};

extern template class PrefsWrapper<int>;
extern template class PrefsWrapper<float>;
extern template class PrefsWrapper<bool>;
extern template class PrefsWrapper<std::string>;
extern template class PrefsWrapperDeepSave<int>;
extern template class PrefsWrapperDeepSave<float>;
extern template class PrefsWrapperDeepSave<bool>;
extern template class PrefsWrapperDeepSave<std::string>;

}  // namespace game
