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

// Makes another person of a character: other bones and renderers. What hung on the old ones, such as a
// weapon, is gone, so whoever put it there does so again when the change is done.
class FullSkinChange final : public SkinChange {
public:
    explicit FullSkinChange(std::shared_ptr<const FigureLook> look) : look_(std::move(look)) {}

    static inline Event<SkinHost&> SkinChangeStarted;  // the new look is there, and hidden for a tick
    static inline Event<SkinHost&> SkinChangeDone;     // it is shown and moves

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
