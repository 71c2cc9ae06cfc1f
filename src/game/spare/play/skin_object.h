#pragma once
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// A skin that the player can own.
class SkinObject : public Component {
public:
    std::string skinId;
};

class BodySkin final : public SkinObject {};

// Which skins the player owns, and which he wears.
class PlayerSkinDataUtil {
public:
    static std::string GetSkinPrefsId(const std::string& id) { return "G_Skin_" + id; }

    static bool HasSkin(const SkinObject& skin);
    static void SetSkinOwned(const SkinObject& skin, bool owned);
    static std::string GetSelectedSkin();
    static void SetSelectedSkin(const std::string& id);
};

}  // namespace game
