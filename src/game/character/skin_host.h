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

// Gives a character its look, and knows the parts of it that others work with. Ask it at each use: a change
// of the look may replace bones and renderers.
class SkinHost : public Component {
public:
    Event<> EventSkinChanging;  // the bones are about to go, with all that hangs on them
    Event<> EventSkinChanged;

    // Set before the component is created; it is also what ResetToDefaultIfChanged goes back to. Without one
    // the character is built by whoever makes it.
    std::shared_ptr<const FigureLook> look;
    bool asUI = false;                               // shown in menus, by the cameras of the interface
    std::vector<Ref<Renderer>> additionalRenderers;  // worn things that are drawn apart from the body

    // Makes the body now, for templates that hang something on it. Otherwise it comes with the component.
    void BuildLook();

    engine::Skeleton& Skeleton() const;
    engine::BodyRenderer& BodyRenderer() const;
    engine::AimSolver& Aimer() const;
    // What the body wears outside smoke, and in it: whoever tints him tints both.
    std::array<std::shared_ptr<Material>, 2> BodyMaterials() const {
        return {normalMaterial_, smokeMaterial_};
    }

    // --- changes of the look; see skin_change.h for those that game code makes
    void Rebuild(const FigureLook& newLook);  // other bones and renderers, and all that hung on them is gone
    void ChangeMeshAndMaterials(const FigureLook& newLook);  // the bones stay
    void ResetToDefaultIfChanged();                          // undoes a Rebuild
    void SetNormalBodyMaterial(std::shared_ptr<Material> material);

    // Every renderer of the character takes a material that is about to be tinted.
    virtual void ActivateAddColor(const std::shared_ptr<Material>& material);
    virtual void ToggleRenderers(bool visible);
    virtual void SetInSmoke(bool inSmoke);

    void OnCreated() override;

protected:
    virtual void Clear();  // destroys what the look consists of
    virtual void TakeFigure(const Figure& figure);
    virtual void TakeMaterial();  // of the body as it is now dressed
    std::shared_ptr<Material> normalMaterial_;

private:
    void SetAsUI();

    Ref<engine::Skeleton> skeleton_;
    Ref<engine::BodyRenderer> body_;
    Ref<engine::AimSolver> aimer_;
    std::shared_ptr<Material> smokeMaterial_;  // his own: a tint shows on him alone
    bool changed_ = false;                     // by a Rebuild
    bool inSmoke_ = false;
};

// The look of one who can fall: his bones are bodies.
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

// What is seen of a weapon, for those who hide or tint all of the hero.
class IWornWeapon {
public:
    virtual void Show(bool visible) = 0;
    virtual void DisableShadows() = 0;
    virtual void SetInSmoke(bool inSmoke) = 0;

protected:
    ~IWornWeapon() = default;
};

// Where things are worn.
enum class BodyPart { Head = 0, Root = 1, ShoulderR = 2, ShoulderL = 3, HandL = 4, HandR = 5 };

// The hero's look has materials of its own, so that a tint shows on him alone. In a level he is seen through
// walls.
class PlayerSkinHost final : public CharacterSkinHost {
public:
    InterfaceRef<IWornWeapon> weapon;  // in his hand; may be none

    SceneObject& Place(BodyPart part) const;
    void ActivateAdditionalBones(bool active);  // what he wears loose swings, or is stiff
    void ShowThroughWalls(bool shown);
    void PutWeaponAway(bool away);  // while he needs his hands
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
    std::vector<Ref<Rigidbody>> weapons;  // all that he holds or wears; each has a MeshRenderer
    std::set<Renderer*> slicedRenderers;  // of pieces that were cut off; kept by who cuts

    std::vector<MeshRenderer*> GetAllMeshRenderers() const;

    void ActivateAddColor(const std::shared_ptr<Material>& material) override;
    void ToggleRenderers(bool visible) override;
    void SetInSmoke(bool inSmoke) override { ToggleRenderers(!inSmoke); }

protected:
    void Clear() override;
    void TakeMaterial() override;
};

}  // namespace game
