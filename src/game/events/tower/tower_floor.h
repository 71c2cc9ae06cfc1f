#pragma once
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/render/shader.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/events/tower/floor_panel.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace game::tower {

// A floor of the tower, with its sign. The floor at which the hero's cabin stands is lit. On the others the
// figures are dark, except while the camera flies over a new tower; on those won before, the walls are, too.
class Cell final : public Component {
public:
    using Materials = std::vector<std::shared_ptr<Material>>;

    static inline const PropertyId AddColor = "_AddColor";
    static inline const PropertyId FlatRimSize = "_FlatRimSize";
    static constexpr float ChosenWallFlatRimSize = 0.65f;
    static constexpr float WhiteSilhouetteAlpha = 0;

    Ref<UICellOverhead> rewardCanvas;
    Ref<SceneObject> completedRoot, uncompletedRoot;  // what the floor shows once it is won, and before
    Ref<SceneObject> wallRoot;
    // These colours are laid over the materials' own, by alpha.
    Color wallsActiveColor, wallsDisabledColor, silhouetteColorDisabled;
    Ref<SceneObject> cameraRootBoss;  // place from which the camera shows the floor

    Vec3 CameraBossPosition() const;
    UICellOverhead& Overhead() const { return *rewardCanvas; }

    void SetCompleted(bool needShowReward);
    void SetUncompleted();

    // --- lit or dark, at once or slowly
    void SetWhiteSilhouette();
    void SetDarkSilhouette();
    void AnimateSilhouetteToWhite();
    void AnimateSilhouetteToDark();
    void SetWallChosen();
    void AnimateWallToChosen();
    void AnimateWallToDark();

    static void SetMaterialsColor(const Materials& materials, Color color);
    static void AnimateMaterialsColor(const Materials& materials, Color color, float duration);
    static void SetMaterialsRimSize(const Materials& materials, float rimSize, bool animated);
    // Gives the renderers copies of all materials that have these properties, so that a tint shows on them
    // alone. Returns the copies.
    static Materials CloneMaterials(const std::vector<Renderer*>& renderers,
                                    std::span<const PropertyId> requiredMaterialPropertyIds);

    void OnCreated() override;
    void OnEnabled() override;

private:
    Color WhiteSilhouette() const { return silhouetteColorDisabled.WithAlpha(WhiteSilhouetteAlpha); }

    Materials wallMaterials_, silhouetteMaterials_;
};

}  // namespace game::tower
