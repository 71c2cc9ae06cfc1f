#include "game/spare/parts/captured_look.h"

#include "engine/canvas/image.h"
#include "engine/core/log.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/effects/trail_renderer.h"
#include "engine/render/material.h"
#include "engine/render/render_settings.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
using Element = ColorSchemePattern::PatternElement;

SceneObject& ObjectOf(const LookTarget& target, int number) {
    return *std::get<Ref<RefConnector>>(target)->sceneObjs.at(static_cast<size_t>(number));
}
Material& MaterialOf(const LookTarget& target, int number) {
    if (const auto* material = std::get_if<std::shared_ptr<Material>>(&target)) return **material;
    return *std::get<Ref<RefConnector>>(target)->materials.at(static_cast<size_t>(number));
}

// An element that reads and writes a plain field. `find` returns null when the target has none.
template <typename T>
Element Field(std::function<T*(const LookTarget&)> find) {
    return {[find](const LookTarget& target) {
                T* field = find(target);
                return field ? LookValue(*field) : LookValue();
            },
            [find](const LookTarget& target, const LookValue& value) {
                T* field = find(target);
                if (field && std::holds_alternative<T>(value)) *field = std::get<T>(value);
            }};
}
template <typename T>
Element OfScene(T RenderSettings::* setting) {
    return Field<T>([setting](const LookTarget&) { return &(RenderSettings::Current().*setting); });
}
}  // namespace

Element ColorSchemePattern::MaterialColor(std::string property, int number) {
    return {[=](const LookTarget& t) { return MaterialOf(t, number).GetColor(std::string_view(property)); },
            [=](const LookTarget& t, const LookValue& value) {
                MaterialOf(t, number).SetColor(std::string_view(property), std::get<Color>(value));
            }};
}
Element ColorSchemePattern::MaterialFloat(std::string property, int number) {
    return {[=](const LookTarget& t) { return MaterialOf(t, number).GetFloat(std::string_view(property)); },
            [=](const LookTarget& t, const LookValue& value) {
                MaterialOf(t, number).SetFloat(std::string_view(property), std::get<float>(value));
            }};
}
Element ColorSchemePattern::MaterialInt(std::string property, int number) {
    return {[=](const LookTarget& t) { return MaterialOf(t, number).GetInt(std::string_view(property)); },
            [=](const LookTarget& t, const LookValue& value) {
                MaterialOf(t, number).SetInt(std::string_view(property), std::get<int>(value));
            }};
}
Element ColorSchemePattern::WholeMaterial(int number) {
    return {[](const LookTarget&) { return LookValue(); },
            [=](const LookTarget& t, const LookValue& value) {
                const Material& source = *std::get<std::shared_ptr<Material>>(value);
                MaterialOf(t, number).SetShader(source.GetShader());
                MaterialOf(t, number).CopyPropertiesFrom(source);
            }};
}
Element ColorSchemePattern::MaterialTexture(std::string property, int number) {
    return {[=](const LookTarget& t) { return MaterialOf(t, number).GetTexture(std::string_view(property)); },
            [=](const LookTarget& t, const LookValue& value) {
                MaterialOf(t, number).SetTexture(std::string_view(property),
                                                 std::get<std::shared_ptr<Texture>>(value));
            }};
}

Element ColorSchemePattern::StartColor(int number) {
    return Field<Gradient>([number](const LookTarget& target) -> Gradient* {
        SceneObject& object = ObjectOf(target, number);
        if (ParticleSystem* particles = object.GetComponent<ParticleSystem>()) return &particles->startColor;
        Log::Error("There is no particle system at " + object.Name());
        return nullptr;
    });
}
Element ColorSchemePattern::TrailGradient(int number) {
    return Field<Gradient>([number](const LookTarget& target) {
        TrailRenderer* trail = ObjectOf(target, number).GetComponent<TrailRenderer>();
        return trail ? &trail->color : nullptr;
    });
}
Element ColorSchemePattern::ChangeSprite(int number) {
    return {[=](const LookTarget& target) {
                const SceneObject& object = ObjectOf(target, number);
                if (const auto* renderer = object.GetComponent<SpriteRenderer>())
                    return LookValue(renderer->sprite);
                const Image* image = object.GetComponent<Image>();
                return image ? LookValue(image->sprite) : LookValue();
            },
            [=](const LookTarget& target, const LookValue& value) {
                const SceneObject& object = ObjectOf(target, number);
                const auto& sprite = std::get<std::shared_ptr<Sprite>>(value);
                if (auto* renderer = object.GetComponent<SpriteRenderer>()) renderer->sprite = sprite;
                if (Image* image = object.GetComponent<Image>()) image->sprite = sprite;
            }};
}
Element ColorSchemePattern::ChangeMaterial(int number) {
    return {[=](const LookTarget& target) {
                const Renderer* renderer = ObjectOf(target, number).GetComponent<Renderer>();
                return renderer ? LookValue(renderer->SharedMaterial()) : LookValue();
            },
            [=](const LookTarget& target, const LookValue& value) {
                for (Renderer* renderer : ObjectOf(target, number).GetComponents<Renderer>())
                    renderer->SetSharedMaterial(std::get<std::shared_ptr<Material>>(value));
            }};
}

Element ColorSchemePattern::SharedValue() {
    return {[](const LookTarget& target) -> LookValue {
                if (const auto* color = std::get_if<ColorVariable*>(&target)) return (*color)->Value();
                return std::get<FloatVariable*>(target)->Value();
            },
            [](const LookTarget& target, const LookValue& value) {
                if (const auto* color = std::get_if<ColorVariable*>(&target)) {
                    (*color)->SetValue(std::get<Color>(value));
                } else {
                    std::get<FloatVariable*>(target)->SetValue(std::get<float>(value));
                }
            }};
}
Element ColorSchemePattern::AmbientColors(int which) {
    constexpr Color RenderSettings::* kColors[]{&RenderSettings::ambientSky, &RenderSettings::ambientEquator,
                                                &RenderSettings::ambientGround};
    if (which < 0 || which >= static_cast<int>(std::size(kColors))) throw OutOfRangeError("which");
    return OfScene(kColors[which]);
}
Element ColorSchemePattern::FogColor() { return OfScene(&RenderSettings::fogColor); }
Element ColorSchemePattern::FogDensity() { return OfScene(&RenderSettings::fogDensity); }
Element ColorSchemePattern::FogDistance(bool end) {
    return OfScene(end ? &RenderSettings::fogEnd : &RenderSettings::fogStart);
}

void ColorSchemeSO::SetSchemeToGame() const {
    for (const PatternConfiguration& configuration : elements)
        for (const ConfigurationElement& element : configuration.elements)
            for (size_t i = 0; i < std::min(element.data.size(), configuration.pattern->elements.size()); ++i)
                if (element.data[i].index() != 0)
                    configuration.pattern->elements[i].SetData(element.target, element.data[i]);
}

void ColorSchemeSO::GetSchemeFromGame() {
    for (PatternConfiguration& configuration : elements)
        for (ConfigurationElement& element : configuration.elements) {
            element.data.clear();
            for (const Element& place : configuration.pattern->elements)
                element.data.push_back(place.GetData(element.target));
        }
}

bool ColorSchemeSO::isSame(const ColorSchemeSO& other) const {
    const auto differs = [&](const std::string& how) {
        Log::Error("Interpolate:" + name + ";" + other.name + how);
        return false;
    };
    if (elements.size() != other.elements.size()) return differs(". Amount of patterns are not equal");
    for (size_t i = 0; i < elements.size(); ++i) {
        const PatternConfiguration &mine = elements[i], &theirs = other.elements[i];
        if (mine.pattern != theirs.pattern)
            return differs(". Patterns are not the same (" + mine.pattern->name + ")");
        if (mine.elements.size() != theirs.elements.size())
            return differs(". Scheme elements are not equal size ");
        for (size_t j = 0; j < mine.elements.size(); ++j)
            if (mine.elements[j].target != theirs.elements[j].target)
                return differs(".  Different targets at " + mine.pattern->name + "[" + std::to_string(j) +
                               "]");
    }
    return true;
}

}  // namespace game
