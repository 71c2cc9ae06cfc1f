#pragma once
#include <map>

#include "engine/canvas/rect_transform.h"
#include "engine/core/enum_names.h"
#include "engine/scene/world.h"
#include "game/base/singletons.h"
#include "game/widgets/world/marker.h"
#include "game/widgets/world/widget_templates.h"

namespace game {

enum class UIMarkerIcon { Elevator = 0, Generator = 1, TeslaBoss = 2, Hostage = 3, IceBox = 4, Rifle = 5 };

// The looks of all markers.
struct MarkersConfig {
    std::map<UIMarkerIcon, std::shared_ptr<Sprite>> icons;
    WidgetTemplates prefabs;

    // Both raise an error when there is none.
    const std::shared_ptr<Sprite>& GetIcon(UIMarkerIcon icon) const;
    template <typename T>
    const Template& GetPrefab() const {
        if (const Template* prefab = prefabs.Find<T>()) return *prefab;
        throw Error("ADD UI MARKER WITH TYPE " + TypeName(typeid(T)));
    }
};

// Makes the markers of a level:
//
//     exitMarker_ = &UIMarkerFactory::Create<UIMarker>(exit, UIMarkerIcon::Elevator);
class UIMarkerFactory final : public SingletonMono<UIMarkerFactory> {
public:
    const MarkersConfig* config = nullptr;

    template <typename T>
    static T& Create(SceneObject& target, UIMarkerIcon icon) {
        const UIMarkerFactory& factory = *instance;
        SceneObject& area = factory.Object();
        T* marker = nullptr;
        Instantiate(factory.config->GetPrefab<T>(), &area, {}, [&](SceneObject& object) {
            marker = object.GetComponent<T>();
            marker->SetModel({&target, factory.config->GetIcon(icon), area.Rectangle()});
        });
        return *marker;
    }
};

}  // namespace game
