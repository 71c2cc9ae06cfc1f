#pragma once
#include <memory>

#include "engine/core/event.h"
#include "game/base/game.h"

namespace game {

class SkinHost;
struct FigureLook;

// A way to dress a character: another model, or other meshes and materials on the bones that it has.
class SkinChange {
public:
    virtual ~SkinChange() = default;
    virtual void ChangeSkinOf(SkinHost& host) const = 0;
};

// Replaces the bones and renderers of a character. What is attached to the old ones is destroyed, unless it
// is taken off at SkinHost::EventSkinChanging, as the hero's weapon is.
class FullSkinChange final : public SkinChange {
public:
    explicit FullSkinChange(std::shared_ptr<const FigureLook> look) : look_(std::move(look)) {}

    static inline Event<SkinHost&> SkinChangeStarted;  // the new look is there, and hidden for a tick
    static inline Event<SkinHost&> SkinChangeDone;     // the new look is shown and animated

    void ChangeSkinOf(SkinHost& host) const override;

private:
    std::shared_ptr<const FigureLook> look_;
};

// Other clothes on the same bones.
class MeshMatSkinChange final : public SkinChange {
public:
    explicit MeshMatSkinChange(std::shared_ptr<const FigureLook> look) : look_(std::move(look)) {}
    void ChangeSkinOf(SkinHost& host) const override;

private:
    std::shared_ptr<const FigureLook> look_;
};

}  // namespace game
