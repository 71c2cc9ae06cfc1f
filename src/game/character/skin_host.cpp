#include "game/character/skin_host.h"

#include <map>

#include "engine/animation/aim_solver.h"
#include "engine/animation/ragdoll.h"
#include "engine/animation/skeleton.h"
#include "engine/physics/layers.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "game/base/shader_utils.h"
#include "game/character/skin_change.h"
#include "game/core/look/figure.h"
#include "game/core/look/loose_part.h"

namespace game {
namespace {
constexpr Color kInSmoke = Color::Hex(0x8a93a6, 0.45f);

constexpr Color kHeroThroughWalls = Color::Hex(0x3A93BF), kEnemyThroughWalls = Color::Hex(0xF0685C);

// Changes only materials with the usual shader, so that a character that burns or dissolves keeps its look.
void ShineThroughWalls(Material& material, Color color) {
    const Shader* shining = ShaderUtils::GetSilhouetteSurfaceShader();
    if (!shining || &material.GetShader() != ShaderUtils::GetSimpleSurfaceShader()) return;
    material.SetShader(*shining);
    material.SetColor(ShaderUtils::FlatSilhouetteColor, color);
}

// Takes the object off the character at once, so that no search there finds it beside its successor.
void Discard(SceneObject& object) {
    object.SetActive(false);
    object.SetParent(nullptr);
    Destroy(object);
}
}  // namespace

// --- any character

Skeleton& SkinHost::Skeleton() const { return *skeleton_; }
BodyRenderer& SkinHost::BodyRenderer() const { return *body_; }
AimSolver& SkinHost::Aimer() const { return *aimer_; }

void SkinHost::OnCreated() {
    if (asUI) EventSkinChanged.Add<&SkinHost::SetAsUI>(this);
    if (look) BuildLook();
    if (asUI && look) SetAsUI();
}

void SkinHost::BuildLook() {
    if (!skeleton_) TakeFigure(BuildFigure(Object(), *look));
}

void SkinHost::TakeFigure(const Figure& figure) {
    skeleton_ = &figure.skeleton;
    body_ = &figure.body;
    aimer_ = &figure.aimer;
    if (!smokeMaterial_) smokeMaterial_ = std::make_shared<Material>("transparent", kInSmoke);
    TakeMaterial();
}

void SkinHost::TakeMaterial() { normalMaterial_ = body_->SharedMaterial(); }

void SkinHost::Clear() {
    for (const Ref<Renderer>& renderer : additionalRenderers)
        if (renderer) Discard(renderer->Object());
    additionalRenderers.clear();
    if (aimer_) {
        Discard(aimer_->Target());
        Discard(aimer_->Object());
    }
    if (body_) Discard(body_->Object());
    if (skeleton_) Discard(skeleton_->Object());
}

void SkinHost::Rebuild(const FigureLook& newLook) {
    EventSkinChanging();
    Object().SetActive(true);
    changed_ = true;
    Clear();
    TakeFigure(BuildFigure(Object(), newLook));
    if (inSmoke_) SetInSmoke(true);
    EventSkinChanged();
}

void SkinHost::ResetToDefaultIfChanged() {
    if (!changed_) return;
    if (!look) throw Error("No original prefab to fall back to!");
    // A full change, which also restarts the animator on the new bones.
    FullSkinChange(look).ChangeSkinOf(*this);
    changed_ = false;
}

void SkinHost::ChangeMeshAndMaterials(const FigureLook& newLook) {
    ResetToDefaultIfChanged();
    Dress(*body_, *skeleton_, newLook);
    TakeMaterial();
    if (inSmoke_) SetInSmoke(true);
    EventSkinChanged();
}

void SkinHost::SetNormalBodyMaterial(std::shared_ptr<Material> material) {
    body_->SetSharedMaterial(std::move(material));
    TakeMaterial();
    if (inSmoke_) SetInSmoke(true);
}

void SkinHost::SetAsUI() {
    for (Renderer* renderer : Object().GetComponentsInChildren<Renderer>(true))
        renderer->Object().SetLayer(layers::kInterface);
}

void SkinHost::ActivateAddColor(const std::shared_ptr<Material>& material) {
    if (material->Has("DR_ADDCOLOR_ON")) material->EnableKeyword("DR_ADDCOLOR_ON");
    material->SetColor("_AddColor", kWhite.WithAlpha(0));
}

void SkinHost::ToggleRenderers(bool visible) {
    body_->SetEnabled(visible);
    for (const Ref<Renderer>& renderer : additionalRenderers)
        if (renderer) renderer->SetEnabled(visible);
}

void SkinHost::SetInSmoke(bool inSmoke) {
    inSmoke_ = inSmoke;
    const auto& material = inSmoke ? smokeMaterial_ : normalMaterial_;
    body_->SetSharedMaterial(material);
    for (const Ref<Renderer>& renderer : additionalRenderers)
        if (renderer) renderer->SetSharedMaterial(material);
}

// --- a character that can fall

Ragdoll& CharacterSkinHost::Ragdoll() const { return *ragdoll_; }

void CharacterSkinHost::TakeFigure(const Figure& figure) {
    SkinHost::TakeFigure(figure);
    ragdoll_ = &engine::Ragdoll::Build(figure.skeleton);
}

Rigidbody& CharacterSkinHost::RootBone() const { return *Ragdoll().Body(Bone::Hips); }
SceneObject& CharacterSkinHost::HitBone() const { return Skeleton()[Bone::Spine2]; }

// --- the hero

void PlayerSkinHost::TakeMaterial() {
    normalMaterial_ = BodyRenderer().OwnMaterial();
    if (!asUI) ShineThroughWalls(*normalMaterial_, kHeroThroughWalls.WithAlpha(shownThroughWalls_));
}

void PlayerSkinHost::ShowThroughWalls(bool shown) {
    shownThroughWalls_ = shown;
    normalMaterial_->SetColor(ShaderUtils::FlatSilhouetteColor, kHeroThroughWalls.WithAlpha(shown));
}

void PlayerSkinHost::ActivateAdditionalBones(bool active) {
    for (LoosePart* part : Object().GetComponentsInChildren<LoosePart>(true)) part->SetEnabled(active);
}

void PlayerSkinHost::ToggleRenderers(bool visible) {
    SkinHost::ToggleRenderers(visible);
    if (weapon) weapon->Show(ShowsWeapon());
}

void PlayerSkinHost::PutWeaponAway(bool away) {
    weaponAway_ = away;
    if (weapon) weapon->Show(ShowsWeapon());
}
bool PlayerSkinHost::ShowsWeapon() const { return BodyRenderer().Enabled() && !weaponAway_; }

void PlayerSkinHost::SetInSmoke(bool inSmoke) {
    SkinHost::SetInSmoke(inSmoke);
    if (weapon) weapon->SetInSmoke(inSmoke);
}

SceneObject& PlayerSkinHost::Place(BodyPart part) const {
    const engine::Skeleton& bones = Skeleton();
    switch (part) {
        case BodyPart::Head:
            return bones[Bone::Head];
        case BodyPart::Root:
            return bones[Bone::Hips];
        case BodyPart::ShoulderR:
            return bones[Bone::RightShoulder];
        case BodyPart::ShoulderL:
            return bones[Bone::LeftShoulder];
        case BodyPart::HandL:
            return bones[Socket::WeaponLeft];
        case BodyPart::HandR:
            return bones[Socket::WeaponRight];
    }
    throw OutOfRangeError("part");
}

// --- an enemy

// All enemies with the same look share one material.
void EnemySkinHost::TakeMaterial() {
    static std::map<std::shared_ptr<Material>, std::shared_ptr<Material>> shining;
    const std::shared_ptr<Material> plain = BodyRenderer().SharedMaterial();
    std::shared_ptr<Material>& seen = shining[plain];
    if (!seen) {
        seen = std::make_shared<Material>(*plain);
        ShineThroughWalls(*seen, kEnemyThroughWalls);
    }
    BodyRenderer().SetSharedMaterial(seen);
    SkinHost::TakeMaterial();
}

std::vector<MeshRenderer*> EnemySkinHost::GetAllMeshRenderers() const {
    return Object().GetComponentsInChildren<MeshRenderer>(true);
}

void EnemySkinHost::ActivateAddColor(const std::shared_ptr<Material>& material) {
    SkinHost::ActivateAddColor(material);
    for (Renderer* renderer : slicedRenderers) renderer->SetSharedMaterial(material);
}

void EnemySkinHost::ToggleRenderers(bool visible) {
    SkinHost::ToggleRenderers(visible);
    for (const Ref<Rigidbody>& weapon : weapons)
        if (weapon) weapon->GetComponent<MeshRenderer>()->SetEnabled(visible);
}

void EnemySkinHost::Clear() {
    for (const Ref<Rigidbody>& weapon : weapons)
        if (weapon) Discard(weapon->Object());
    weapons.clear();
    SkinHost::Clear();
}

}  // namespace game
