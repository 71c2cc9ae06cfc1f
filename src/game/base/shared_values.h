#pragma once
#include <string>

#include "engine/core/event.h"
#include "engine/core/time.h"
#include "game/base/game.h"

namespace game {

namespace detail {
// A value in the store under its name and a suffix of its kind. There are functions for bool, int, float,
// std::string, Color, Quat, Vec2 and Vec3.
template <typename T>
void SetToPrefs(const std::string& name, const T& value);
template <typename T>
T GetFromPrefs(const std::string& name, const T& otherwise);
}  // namespace detail

// A value that parts of the game share without knowing each other: one writes it, others read it or listen.
// Every newly loaded scene finds it at its default.
template <typename T>
class TemplateVariable : public Tracked {
public:
    explicit TemplateVariable(std::string name, T defaultValue = T(), bool autoLoad = false,
                              bool autoSave = false)
        : name_(std::move(name)),
          defaultValue_(defaultValue),
          value_(defaultValue),
          autoLoad_(autoLoad),
          autoSave_(autoSave) {}

    Event<> onChange;  // after every write

    T Value() const {
        if (autoLoad_) return detail::GetFromPrefs(name_, defaultValue_);
        return IsWritten() ? value_ : defaultValue_;
    }
    void SetValue(const T& value) {
        value_ = value;
        writtenIn_ = Time::LevelLoads();
        if (autoSave_) Save();
        onChange();
    }
    void Save() const { detail::SetToPrefs(name_, IsWritten() ? value_ : Value()); }

private:
    bool IsWritten() const { return writtenIn_ == Time::LevelLoads(); }

    std::string name_;
    T defaultValue_;
    T value_;
    int writtenIn_ = 0;  // scene load after which the value was written; in later ones it no longer counts
    bool autoLoad_;      // always read from the store
    bool autoSave_;      // always written to the store too
};

using BooleanVariable = TemplateVariable<bool>;
using ColorVariable = TemplateVariable<Color>;
using FloatVariable = TemplateVariable<float>;
using IntegerVariable = TemplateVariable<int>;
using QuaternionVariable = TemplateVariable<Quat>;
using StringVariable = TemplateVariable<std::string>;
using Vector2Variable = TemplateVariable<Vec2>;
using Vector3Variable = TemplateVariable<Vec3>;

// What a component is set up with: a value of its own, or a shared one.
template <typename T>
class TemplateReference {
public:
    TemplateReference(T constantValue = T()) : constantValue_(std::move(constantValue)) {}
    TemplateReference(TemplateVariable<T>& variable) : variable_(&variable), shared_(true) {}

    T Value() const { return shared_ ? variable_->Value() : constantValue_; }
    void SetValue(const T& value) {
        if (shared_) {
            variable_->SetValue(value);
        } else {
            constantValue_ = value;
        }
    }
    operator T() const { return Value(); }

private:
    T constantValue_{};
    Ref<TemplateVariable<T>> variable_;
    bool shared_ = false;
};

using BooleanReference = TemplateReference<bool>;
using ColorReference = TemplateReference<Color>;
using FloatReference = TemplateReference<float>;
using IntegerReference = TemplateReference<int>;
using QuaternionReference = TemplateReference<Quat>;
using StringReference = TemplateReference<std::string>;
using Vector2Reference = TemplateReference<Vec2>;
using Vector3Reference = TemplateReference<Vec3>;

// The values that the game shares. Who writes one and who reads it must be set up with the same.
struct SharedValues {
    static inline Vector2Variable stickDirection{"StickDirection"};  // world x and z, up to 1 long
    static inline FloatVariable stickSpeed{"StickSpeed"};            // 0 to 1, of the hero's full speed
    static inline Vector2Variable magneticPull{"MagneticPull"};      // of the weapon, world x and z
    static inline IntegerVariable kills{"Kills"};                    // in this level
    static inline FloatVariable lightAngleX{"LightAngleX", 50};      // degrees
    static inline FloatVariable lightAngleY{"LightAngleY", -30};
    static inline FloatVariable lightAngleZ{"LightAngleZ"};
    static inline FloatVariable lightIntensity{"LightIntensity", 1};
    static inline ColorVariable cameraColor{"CameraColor", Color::Hex(0x20242C)};  // behind everything
};

}  // namespace game
