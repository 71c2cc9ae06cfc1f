#include "game/spare/play/skin_object.h"

#include "engine/store/key_value_store.h"

namespace game {
namespace {
constexpr const char* kSelected = "G_Skin_Selected";
}

bool PlayerSkinDataUtil::HasSkin(const SkinObject& skin) {
    return KeyValueStore::Shared().Get(GetSkinPrefsId(skin.skinId), 0) == 1;
}
void PlayerSkinDataUtil::SetSkinOwned(const SkinObject& skin, bool owned) {
    KeyValueStore::Shared().Set(GetSkinPrefsId(skin.skinId), owned ? 1 : 0);
}

std::string PlayerSkinDataUtil::GetSelectedSkin() {
    return KeyValueStore::Shared().Get(kSelected, std::string("outfit_default"));
}
void PlayerSkinDataUtil::SetSelectedSkin(const std::string& id) {
    KeyValueStore::Shared().Set(kSelected, id);
}

}  // namespace game
