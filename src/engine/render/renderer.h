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
    // Whoever is seen through walls is seen through this too. Not through what he holds or what flies at him.
    bool countsAsWall = true;

    // --- materials. A shared one shows a change on every object that wears it; an own one is this renderer's
    // alone: a copy, made of the shared one when it is first asked for.
    const std::vector<std::shared_ptr<Material>>& SharedMaterials() const { return materials_; }
    std::shared_ptr<Material> SharedMaterial(int index = 0) const;  // null when there is none
    void SetSharedMaterial(std::shared_ptr<Material> material, int index = 0);
    void SetSharedMaterials(std::vector<std::shared_ptr<Material>> materials);
    // Raises an error when there is no material of that number.
    std::shared_ptr<Material> OwnMaterial(int index = 0);
    std::vector<std::shared_ptr<Material>> OwnMaterials();
    // One more than there are submeshes draws the whole mesh again in that material.
    void AddMaterial(std::shared_ptr<Material> material);
    void RemoveMaterial(const Material* material);

    // The box in the world that holds all of it; empty at its place when it shows nothing.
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
    std::vector<bool> own_;  // which of them are copies of this renderer's
    int listPlace_ = -1;     // in the render system's list
};

}  // namespace engine
