#pragma once
#include <string>
#include <type_traits>

#include "engine/core/event.h"
#include "engine/core/time.h"
#include "game/base/generatable.h"

namespace game {

namespace detail {
// Write and read a value in the store, under its name and a suffix for its type. There are versions for bool,
// int, float, std::string, Color, Quat, Vec2 and Vec3.
template <typename T>
void SetToPrefs(const std::string& name, const T& value);
template <typename T>
T GetFromPrefs(const std::string& name, const T& otherwise);
void TellNoVariable(const char* purpose);
}  // namespace detail

// A value that parts of the game share without knowing each other: one writes it, others read it or listen.
// Every newly loaded scene finds it at its default or, with `autoLoad`, as it was saved.
template <typename T>
class TemplateVariable : public IGeneratable {
public:
    explicit TemplateVariable(std::string name, T defaultValue = T(), bool autoLoad = false,
                              bool autoSave = false)
        : IGeneratable(std::move(name)),
          defaultValue_(defaultValue),
          value_(defaultValue),
          autoLoad_(autoLoad),
          autoSave_(autoSave) {}

    Event<> onChange;  // after every SetValue

    T Value() const {
        if (autoLoad_) return GetFromPrefs();
        return IsWritten() ? value_ : defaultValue_;
    }
    void SetValue(const T& value) {
        Put(value);
        if (autoSave_) Save();
        onChange();
    }

    // --- the store; reading from it does not raise onChange
    void SetToPrefs(const T& value) const { detail::SetToPrefs(Name(), value); }
    T GetFromPrefs() const { return detail::GetFromPrefs(Name(), defaultValue_); }
    void Save() const { SetToPrefs(IsWritten() ? value_ : Value()); }
    void Load() { Put(GetFromPrefs()); }
    void Reset() {  // to the default, here and in the store
        SetToPrefs(defaultValue_);
        Load();
    }
    // Goes back to the value with which a newly loaded scene begins.
    void SetToDefault() { Put(autoLoad_ ? GetFromPrefs() : defaultValue_); }

    std::unique_ptr<IGeneratable> GetClone(const std::string& generatedName) const override {
        auto clone =
            std::make_unique<TemplateVariable>(CloneName(generatedName), defaultValue_, autoLoad_, autoSave_);
        clone->Put(Value());
        return clone;
    }

protected:
    void Put(const T& value) {
        value_ = value;
        writtenIn_ = Time::LevelLoads();
    }

private:
    bool IsWritten() const { return writtenIn_ == Time::LevelLoads(); }

    T defaultValue_;
    T value_;
    int writtenIn_ = 0;  // Time::LevelLoads() at the last write; the value counts until the next load
    bool autoLoad_;      // always read from the store
    bool autoSave_;      // SetValue writes to the store, too
};

using BooleanVariable = TemplateVariable<bool>;
using ColorVariable = TemplateVariable<Color>;
using FloatVariable = TemplateVariable<float>;
using IntegerVariable = TemplateVariable<int>;
using QuaternionVariable = TemplateVariable<Quat>;
using StringVariable = TemplateVariable<std::string>;
using Vector2Variable = TemplateVariable<Vec2>;
using Vector3Variable = TemplateVariable<Vec3>;

// A setting of a component: a value of its own, or a shared one.
template <typename T>
class TemplateReference final : public IGeneratableSlot {
public:
    // The last two mean the same.
    enum class UseMode { useConstant = 0, useVariable = 1, monitorVariable = 2 };

    TemplateReference(T value = T()) : constantValue(std::move(value)) {}
    TemplateReference(TemplateVariable<T>& shared) : useMode(UseMode::useVariable), variable(&shared) {}
    // A copy does not take over the listeners of onChange.
    TemplateReference(const TemplateReference& other) { *this = other; }
    TemplateReference& operator=(const TemplateReference& other) {
        useMode = other.useMode;
        constantValue = other.constantValue;
        variable = other.variable;
        return *this;
    }

    UseMode useMode = UseMode::useConstant;
    T constantValue{};
    Ref<TemplateVariable<T>> variable;
    Event<> onChange;  // raised for its own value only; a shared one has its own onChange

    T Value() const { return UsesRef() ? variable->Value() : constantValue; }
    void SetValue(const T& value) {
        if (UsesRef()) return variable->SetValue(value);
        constantValue = value;
        onChange();
    }
    operator T() const { return Value(); }

    // --- the store, for a shared value only
    void Load() {
        if (HasVariable("load")) variable->SetValue(variable->GetFromPrefs());
    }
    void Save() const {
        if (HasVariable("save")) variable->Save();
    }
    T GetFromPrefs() const { return HasVariable("load") ? variable->GetFromPrefs() : T{}; }
    void SetToPrefs(const T& value) const {
        if (HasVariable("save")) variable->SetToPrefs(value);
    }

    // --- vectors
    static constexpr bool kIsVector = std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3>;
    float x() const
        requires kIsVector
    {
        return Value().x;
    }
    float y() const
        requires kIsVector
    {
        return Value().y;
    }
    float z() const
        requires std::is_same_v<T, Vec3>
    {
        return Value().z;
    }
    void SetX(float x)
        requires kIsVector
    {
        SetPart(0, x);
    }
    void SetY(float y)
        requires kIsVector
    {
        SetPart(1, y);
    }
    void SetZ(float z)
        requires std::is_same_v<T, Vec3>
    {
        SetPart(2, z);
    }
    float magnitude() const
        requires kIsVector
    {
        return glm::length(Value());
    }
    T normalized() const
        requires kIsVector
    {
        return Normalized(Value());
    }
    void Normalize()
        requires kIsVector
    {
        SetValue(normalized());
    }

    // --- IGeneratableSlot
    bool UsesRef() const override { return useMode != UseMode::useConstant; }
    IGeneratable* GetRef() const override { return variable.Get(); }
    void SetRef(IGeneratable* newRef) override {
        variable = dynamic_cast<TemplateVariable<T>*>(newRef);
        // Only a slot for a Vec2 passes its own value on to the shared one.
        if constexpr (std::is_same_v<T, Vec2>)
            if (variable) variable->SetValue(constantValue);
    }
    void SetData(const IGeneratableSlot& slot) override {
        constantValue = dynamic_cast<const TemplateReference&>(slot).constantValue;
    }

private:
    void SetPart(int part, float number) {
        T value = Value();
        value[part] = number;
        SetValue(value);
    }
    bool HasVariable(const char* purpose) const {
        if (!variable) detail::TellNoVariable(purpose);
        return static_cast<bool>(variable);
    }
};

using BooleanReference = TemplateReference<bool>;
using ColorReference = TemplateReference<Color>;
using FloatReference = TemplateReference<float>;
using IntegerReference = TemplateReference<int>;
using QuaternionReference = TemplateReference<Quat>;
using StringReference = TemplateReference<std::string>;
using Vector2Reference = TemplateReference<Vec2>;
using Vector3Reference = TemplateReference<Vec3>;

// The values that the parts of the game share. The writer and the readers of a value must be set up with the
// same variable.
struct SharedValues {
    static inline Vector2Variable stickDirection{"StickDirection"};  // world x and z, up to 1 long
    static inline FloatVariable stickSpeed{"StickSpeed"};            // 0 to 1, of the hero's full speed
    // Pull of a magnetic weapon on the hero, world x and z.
    static inline Vector2Variable magneticPull{"MagneticPull"};
    static inline IntegerVariable kills{"Kills"};                // in this level
    static inline FloatVariable lightAngleX{"LightAngleX", 50};  // degrees
    static inline FloatVariable lightAngleY{"LightAngleY", -30};
    static inline FloatVariable lightAngleZ{"LightAngleZ"};
    static inline FloatVariable lightIntensity{"LightIntensity", 1};
    static inline ColorVariable cameraColor{"CameraColor", Color::Hex(0x20242C)};  // the background
};

}  // namespace game
