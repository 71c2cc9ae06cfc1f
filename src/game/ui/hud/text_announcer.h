#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/base/singletons.h"

namespace engine {
class Text;
}

namespace game {

// Short words that pop up in the middle of a fight and rise away. Words that come while all slots are in use
// are left out.
class UITextAnnouncer final : public SingletonMono<UITextAnnouncer> {
public:
    std::vector<Ref<Text>> texts;  // the slots
    float fontDefaultSize = 0, fontBigSize = 0;
    Vec2 shift{0};  // canvas units from the slots' own places

    // Shows the text at `place`, an anchored position, or else at the slot's own. False when all slots are in
    // use.
    bool Show(const std::string& text, Color color, bool big, std::optional<Vec2> place = std::nullopt);

    void OnCreated() override;

private:
    struct Slot {
        double usedAt = 0;  // real time since the game began, seconds
        Vec2 home{0};
    };
    void Animate(Text& text, Vec2 home);

    std::vector<Slot> slots_;
};

}  // namespace game
