#pragma once
#include <memory>
#include <vector>

#include "engine/math/math.h"
#include "engine/render/material.h"
#include "engine/scene/component.h"

namespace engine {

class DrawList;

// Base of everything that shows its object in the world. Disabled, it is invisible.
class Renderer : public Component {
public:
    bool castsShadows = true;
    bool receivesShadows = true;
    // Whether a character behind this shows through, as it does behind a wall (see the shader `silhouette`).
    // Off for bodies, for what they hold, and for small things such as coins and projectiles.
    bool countsAsWall = true;

    // --- materials. A change of a shared material shows on every object that has it. An own material belongs
    // to this renderer alone: a copy, made of the shared one when it is first asked for.
    const std::vector<std::shared_ptr<Material>>& SharedMaterials() const { return materials_; }
    std::shared_ptr<Material> SharedMaterial(int index = 0) const;  // null when there is none
    void SetSharedMaterial(std::shared_ptr<Material> material, int index = 0);
    void SetSharedMaterials(std::vector<std::shared_ptr<Material>> materials);
    // Raises an error when there is no material of that number.
    std::shared_ptr<Material> OwnMaterial(int index = 0);
    std::vector<std::shared_ptr<Material>> OwnMaterials();
    // Each material beyond the number of submeshes draws the whole mesh once more, over itself.
    void AddMaterial(std::shared_ptr<Material> material);
    void RemoveMaterial(const Material* material);

    // A box in the world around what is shown; without anything to show it lies at the object's position.
    virtual Bounds WorldBounds() const = 0;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    friend class CameraDrawer;
    friend class RenderSystem;
    // Adds what has to be drawn in this picture.
    virtual void Collect(DrawList& list) = 0;
    // At the start of a tick: keeps where its objects are, to draw them between two ticks.
    virtual void RememberPlaces() {}

private:
    std::vector<std::shared_ptr<Material>> materials_;
    std::vector<bool> own_;  // which of materials_ are this renderer's own copies
    int listPlace_ = -1;     // in the render system's list
};

}  // namespace engine
