#pragma once
#include <memory>

#include "engine/core/event.h"
#include "game/base/game.h"

namespace game {

class SkinHost;
struct FigureLook;

// A way to dress a character: another model, or other materials on the one it has.
class SkinChange {
public:
    virtual ~SkinChange() = default;
    virtual void ChangeSkinOf(SkinHost& host) const = 0;
};

// Replaces the bones and renderers of a character. What was attached to the old ones, such as a weapon, is
// destroyed, so the code that attached it does so again after SkinChangeDone.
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
