#include "game/player/perks/revive_perks.h"

#include "engine/animation/ragdoll.h"
#include "engine/animation/skeleton.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/states_hero.h"
#include "game/economy/heroes/hero_manager.h"

#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/character/character_fx.h"
#include "game/character/color_changer.h"
#include "game/character/player_stats_handler.h"
#include "game/player/inventory/player_inventory.h"

namespace game {
namespace {

constexpr float kGlide = 12;     // times the camera's ordinary lag
constexpr float kGlideTime = 1;  // seconds

Character& Hero() { return *Character::instance; }

void AddStillPart(SceneObject& shell, const std::shared_ptr<Mesh>& mesh, const SceneObject& like,
                  const Renderer& look) {
    SceneObject& part = shell.AddChild("Part");
    part.SetPose(like.WorldPose());
    part.SetLocalScale(like.WorldScale());
    part.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.SetMesh(mesh);
        renderer.SetSharedMaterial(look.SharedMaterial());
    });
}

// Leaves a motionless copy of the hero's body where he lies.
void LeaveShell() {
    SceneObject& shell = Instantiate({"Shell", [](SceneObject&) {}});
    const BodyRenderer& body = Hero().SkinHost().BodyRenderer();
    for (const BodyRenderer::Part& part : body.Parts())
        if (part.bone) AddStillPart(shell, part.mesh, *part.bone, body);
    for (const MeshRenderer* worn :
         Hero().SkinHost().Skeleton().Object().GetComponentsInChildren<MeshRenderer>())
        if (worn->Enabled()) AddStillPart(shell, worn->GetMesh(), worn->Object(), *worn);
}

}  // namespace

// --- all revive perks

void RevivePerk::OnStarted() {
    if (ReviveUsed().Value()) return;
    willRevive_ = true;
    startPos_ = Hero().Object().Position() * Vec3(1, 0, 1);
    if (CameraController2::instance) cameraSmoothSpeed_ = CameraController2::instance->smoothSpeed;
    PlayerStatsHandler::instance->EventDeath.Add<&RevivePerk::OnDeath>(this);
    Gameplay::EventLost.Add<&RevivePerk::StayDead>(this);
}

void RevivePerk::StayDead() {
    willRevive_ = isReviving_ = false;
    reviving_.Stop();
}

void RevivePerk::OnDeath() {
    if (!NeedToRevive()) return;
    willRevive_ = false;
    isReviving_ = true;
    ReviveUsed().SetValue(true);
    PlayerStatsHandler::instance->SetRevivePrefs();
    KeyValueStore::Shared().Flush();
    reviving_ = StartRoutine(DoEffect());
}

// The hero appears on his feet: the lift has no room to lie in, and a player who holds the stick expects him
// to run at once.
void RevivePerk::StandAtStart() const {
    Hero().SkinHost().Ragdoll().Freeze();
    Hero().SkinHost().Skeleton().Take(BodyPose::Rest());
    Hero().Body().Teleport(startPos_);
}

Routine RevivePerk::StandUp(float effectDelay, float wakeUpDelay) {
    co_await Seconds(effectDelay);
    Hero().Fx().PlayRevive();
    co_await Seconds(wakeUpDelay - effectDelay);

    BeforeStandingUp();
    CameraController2* camera = CameraController2::instance.Get();
    if (camera) camera->smoothSpeed = cameraSmoothSpeed_ * kGlide;
    // In the frozen base the hero may be locked in with a robot, and no way leads back there from the start.
    if (Gameplay::mode != GameModeType::Frozen) StandAtStart();
    PlayerStatsHandler::instance->Revive();
    isReviving_ = false;

    co_await Seconds(kGlideTime);
    if (camera) camera->smoothSpeed = cameraSmoothSpeed_;
}

// --- extra life

PrefsWrapperDeepSaveBool& ExtraLifePerk::ReviveUsed() const { return CharacterState::instance->ReviveUsed; }
void ExtraLifePerk::Bought() { ReviveUsed().SetValue(false); }
Routine ExtraLifePerk::DoEffect() { return StandUp(effectDelay, wakeUpDelay); }

bool SpareRevivePerk::NeedToRevive() const {
    const auto* extraLife = PlayerInventory::instance->TryGetPerkInstance<ExtraLifePerk>();
    return WillRevive() && !(extraLife && (extraLife->WillRevive() || extraLife->IsReviving()));
}

// --- imposter

PrefsWrapperDeepSaveBool& ImposterRevivePerk::ReviveUsed() const {
    return CharacterState::instance->ImposterReviveUsed;
}

void ImposterRevivePerk::SetTexture() const {
    const bool master = HeroManager::instance->IsMaster(HeroManager::GetSelected());
    const auto& materials = master ? data.MasterSkinMaterials : data.SkinMaterials;
    Hero().SkinHost().SetNormalBodyMaterial(materials[ReviveUsed().Value() ? 1 : 0]);
    Hero().GetComponent<PlayerColorChanger>()->RefreshColor();
}

Routine ImposterRevivePerk::DoEffect() { return StandUp(data.EffectDelay, data.WakeUpDelay); }

void ImposterRevivePerk::BeforeStandingUp() {
    LeaveShell();
    SetTexture();
}

// --- zombie

PrefsWrapperDeepSaveBool& ZombieRevivePerk::ReviveUsed() const {
    return CharacterState::instance->ZombieReviveUsed;
}

Routine ZombieRevivePerk::DoEffect() {
    constexpr Vec3 kEffectShift{0.5f, 2, 0};
    co_await Seconds(effectDelay);
    if (effect)
        Instantiate(*effect, nullptr,
                    {Hero().SkinHost().RootBone().Object().Position() + kEffectShift, kNoRotation});
    co_await Seconds(wakeUpDelay - effectDelay);

    EndReviving();
    PlayerStatsHandler::instance->SetAsAnimator();
    co_await NextTick();  // an animation started while the hero lay there would replace the next one
    Hero().Animations().SpawnAnimation();
    co_await Seconds(timeToRevive);
    PlayerStatsHandler::instance->Revive();
}

}  // namespace game
