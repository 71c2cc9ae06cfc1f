#pragma once
#include <array>
#include <memory>
#include <set>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class AimSolver;
class BodyRenderer;
class Material;
class MeshRenderer;
class Ragdoll;
class Renderer;
class Rigidbody;
class Skeleton;
}  // namespace engine

namespace game {

struct Figure;
struct FigureLook;

// Gives a character its look, and gives other code access to its parts. Ask for a part at each use: a change
// of the look may replace bones and renderers.
class SkinHost : public Component {
public:
    Event<> EventSkinChanging;  // the bones are about to be destroyed, with all that is attached to them
    Event<> EventSkinChanged;

    // Set while the component is added. It is also what ResetToDefaultIfChanged goes back to.
    std::shared_ptr<const FigureLook> look;
    bool asUI = false;  // shown in menus, by the cameras of the interface
    // Worn things that are drawn apart from the body. Nothing fills this list yet.
    std::vector<Ref<Renderer>> additionalRenderers;

    // Builds the body now, for templates that attach something to it. Otherwise it is built in OnCreated.
    void BuildLook();

    engine::Skeleton& Skeleton() const;
    engine::BodyRenderer& BodyRenderer() const;
    engine::AimSolver& Aimer() const;
    // The body's materials outside smoke and in it. Code that tints the character tints both.
    std::array<std::shared_ptr<Material>, 2> BodyMaterials() const {
        return {normalMaterial_, smokeMaterial_};
    }

    // --- changes of the look; see skin_change.h for those that game code makes
    // New bones and renderers; all that is attached to the old ones after EventSkinChanging is destroyed.
    void Rebuild(const FigureLook& newLook);
    void ChangeMeshAndMaterials(const FigureLook& newLook);  // on the same bones; undoes a Rebuild first
    void ResetToDefaultIfChanged();                          // undoes a Rebuild
    void SetNormalBodyMaterial(std::shared_ptr<Material> material);

    // Prepares a material of the character for a tint.
    virtual void ActivateAddColor(const std::shared_ptr<Material>& material);
    virtual void ToggleRenderers(bool visible);
    virtual void SetInSmoke(bool inSmoke);

    void OnCreated() override;

protected:
    virtual void Clear();  // destroys what the look consists of
    virtual void TakeFigure(const Figure& figure);
    virtual void TakeMaterial();  // takes over the material that the body has now
    std::shared_ptr<Material> normalMaterial_;

private:
    void SetAsUI();

    Ref<engine::Skeleton> skeleton_;
    Ref<engine::BodyRenderer> body_;
    Ref<engine::AimSolver> aimer_;
    std::shared_ptr<Material> smokeMaterial_;  // the character's own, so that a tint shows on it alone
    bool changed_ = false;                     // by a Rebuild
    bool inSmoke_ = false;
};

// The look of a character that can fall: its bones are those of a ragdoll.
class CharacterSkinHost : public SkinHost {
public:
    engine::Ragdoll& Ragdoll() const;
    Rigidbody& RootBone() const;   // the hips
    SceneObject& HitBone() const;  // the chest, at which hits aim

protected:
    void TakeFigure(const Figure& figure) override;

private:
    Ref<engine::Ragdoll> ragdoll_;
};

// The visible side of a weapon, for code that hides or tints all of the hero.
class IWornWeapon {
public:
    virtual void Show(bool visible) = 0;
    virtual void DisableShadows() = 0;
    virtual void SetInSmoke(bool inSmoke) = 0;

protected:
    ~IWornWeapon() = default;
};

// The places on the hero's body where things are worn.
enum class BodyPart { Head = 0, Root = 1, ShoulderR = 2, ShoulderL = 3, HandL = 4, HandR = 5 };

// The hero's look has materials of its own, so that a tint shows on him alone. In a level he is seen through
// walls.
class PlayerSkinHost final : public CharacterSkinHost {
public:
    InterfaceRef<IWornWeapon> weapon;  // in the hero's hand; may be null

    SceneObject& Place(BodyPart part) const;
    void ActivateAdditionalBones(bool active);  // whether loose parts, such as a cape, swing or are stiff
    void ShowThroughWalls(bool shown);
    void PutWeaponAway(bool away);  // hides the weapon while the hero needs his hands
    bool ShowsWeapon() const;

    void ToggleRenderers(bool visible) override;
    void SetInSmoke(bool inSmoke) override;

protected:
    void TakeMaterial() override;

private:
    bool shownThroughWalls_ = true;
    bool weaponAway_ = false;
};

// Smoke hides an enemy altogether; walls don't, as long as he lives (DisableSilhouetteOnDeath).
class EnemySkinHost final : public CharacterSkinHost {
public:
    std::vector<Ref<Rigidbody>> weapons;  // all that the enemy holds or wears; each has a MeshRenderer
    std::set<Renderer*> slicedRenderers;  // of the enemy's copy in pieces (SlicedEnemiesController)

    std::vector<MeshRenderer*> GetAllMeshRenderers() const;

    void ActivateAddColor(const std::shared_ptr<Material>& material) override;
    void ToggleRenderers(bool visible) override;
    void SetInSmoke(bool inSmoke) override { ToggleRenderers(!inSmoke); }

protected:
    void Clear() override;
    void TakeMaterial() override;
};

}  // namespace game
