#include "game/events/tower/tower_floor.h"

#include <algorithm>
#include <map>

#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/events/tower/floor_panel.h"

namespace game::tower {
namespace {
constexpr float kTurnTime = 0.5f, kWallsDarkenTime = 1;  // seconds for turning lit or dark
}

void Cell::OnCreated() {
    const PropertyId ofWalls[] = {AddColor, FlatRimSize}, ofSilhouettes[] = {AddColor};
    wallMaterials_ = CloneMaterials(wallRoot->GetComponentsInChildren<Renderer>(), ofWalls);
    std::vector<Renderer*> inside = uncompletedRoot->GetComponentsInChildren<Renderer>(true);
    for (Renderer* renderer : completedRoot->GetComponentsInChildren<Renderer>(true))
        inside.push_back(renderer);
    silhouetteMaterials_ = CloneMaterials(inside, ofSilhouettes);
}

// Starts the animations at random times, so that figures on neighbouring floors don't move in step.
void Cell::OnEnabled() {
    for (Animator* animator : Object().GetComponentsInChildren<Animator>())
        animator->SetNormalizedTime(Random::Value());
}

// Renderers that shared a material share its copy, so they are still drawn together.
Cell::Materials Cell::CloneMaterials(const std::vector<Renderer*>& renderers,
                                     std::span<const PropertyId> requiredMaterialPropertyIds) {
    std::map<const Material*, std::shared_ptr<Material>> copies;
    Materials result;
    for (Renderer* renderer : renderers) {
        Materials worn = renderer->SharedMaterials();
        for (std::shared_ptr<Material>& material : worn) {
            const auto has = [&](PropertyId property) { return material->Has(property); };
            if (!material || !std::ranges::all_of(requiredMaterialPropertyIds, has)) continue;
            std::shared_ptr<Material>& copy = copies[material.get()];
            if (!copy) result.push_back(copy = std::make_shared<Material>(*material));
            material = copy;
        }
        renderer->SetSharedMaterials(std::move(worn));
    }
    return result;
}

Vec3 Cell::CameraBossPosition() const { return cameraRootBoss->Position(); }

void Cell::SetCompleted(bool needShowReward) {
    completedRoot->SetActive(true);
    uncompletedRoot->SetActive(false);
    Overhead().SetCompleted(needShowReward);
    if (needShowReward) {
        SetWhiteSilhouette();
        SetWallChosen();
    } else {
        SetDarkSilhouette();
        SetMaterialsColor(wallMaterials_, wallsDisabledColor);
    }
}

void Cell::SetUncompleted() {
    completedRoot->SetActive(false);
    uncompletedRoot->SetActive(true);
}

void Cell::SetWhiteSilhouette() { SetMaterialsColor(silhouetteMaterials_, WhiteSilhouette()); }
void Cell::SetDarkSilhouette() { SetMaterialsColor(silhouetteMaterials_, silhouetteColorDisabled); }
void Cell::AnimateSilhouetteToWhite() {
    AnimateMaterialsColor(silhouetteMaterials_, WhiteSilhouette(), kTurnTime);
}
void Cell::AnimateSilhouetteToDark() {
    AnimateMaterialsColor(silhouetteMaterials_, silhouetteColorDisabled, kTurnTime);
}

void Cell::SetWallChosen() {
    SetMaterialsColor(wallMaterials_, wallsActiveColor);
    SetMaterialsRimSize(wallMaterials_, ChosenWallFlatRimSize, false);
}
void Cell::AnimateWallToChosen() {
    AnimateMaterialsColor(wallMaterials_, wallsActiveColor, kTurnTime);
    SetMaterialsRimSize(wallMaterials_, ChosenWallFlatRimSize, true);
}
void Cell::AnimateWallToDark() {
    AnimateMaterialsColor(wallMaterials_, wallsDisabledColor, kWallsDarkenTime);
}

void Cell::SetMaterialsColor(const Materials& materials, Color color) {
    for (const std::shared_ptr<Material>& material : materials) {
        tween::Kill(material.get());
        material->SetColor(AddColor, color);
    }
}

void Cell::AnimateMaterialsColor(const Materials& materials, Color color, float duration) {
    for (const std::shared_ptr<Material>& material : materials) {
        Material* painted = material.get();
        tween::To(
            painted, [=] { return painted->GetColor(AddColor); },
            [=](Color now) { painted->SetColor(AddColor, now); }, color, duration);
    }
}

void Cell::SetMaterialsRimSize(const Materials& materials, float rimSize, bool animated) {
    for (const std::shared_ptr<Material>& material : materials) {
        Material* painted = material.get();
        if (!animated) {
            painted->SetFloat(FlatRimSize, rimSize);
            continue;
        }
        tween::To(
            painted, [=] { return painted->GetFloat(FlatRimSize); },
            [=](float now) { painted->SetFloat(FlatRimSize, now); }, rimSize, kTurnTime);
    }
}

}  // namespace game::tower
