#include "templates/player/heroes/hero_looks.h"

#include <map>

#include "game/character/skin_change.h"
#include "game/economy/heroes/hero_skin.h"
#include "templates/player/heroes/heroes.h"
#include "templates/player/items/weapons.h"

namespace game {
namespace {

void WearGold(FigureStyle& style) {
    style.top = Color::Hex(0xf7b422);
    style.bottom = Color::Hex(0x8a5a12);
    style.shoes = style.gloves = Color::Hex(0xffe08a);
}

std::shared_ptr<const FigureLook> MakeHeroLook(HeroType hero, bool master) {
    const HeroKind& kind = KindOf(hero);
    FigureStyle style = kind.style;
    if (master) WearGold(style);
    FigureLook look = *MakeLook(HeroTypeExtensions::GetId(hero) + (master ? ", master" : ""), style);
    const auto add = [&](Bone bone, const Mesh& extras) {
        std::shared_ptr<Mesh>& part = look.parts[static_cast<int>(bone)];
        part = Mesh(*part).Add(extras).Share();
    };
    // The size of an ordinary head, divided by that of the head for which `onHead` is modelled.
    constexpr float kHeadScale = 0.56f / 0.49f;
    if (kind.onHead) add(Bone::Head, kind.onHead().Move(glm::scale(Mat4(1), Vec3(kHeadScale))));
    if (kind.onBack) add(Bone::Spine2, kind.onBack());
    if (kind.cape) {
        look.cape = kind.cape().Share();
        look.capePlace = {0, 0.28f, -0.16f};
    }
    return std::make_shared<const FigureLook>(std::move(look));
}

// A look takes a while to make, so it is made when a figure first wears it.
class HeroSkinChange final : public SkinChange {
public:
    HeroSkinChange(HeroType hero, bool master) : hero_(hero), master_(master) {}
    void ChangeSkinOf(SkinHost& host) const override {
        FullSkinChange(LookOf(hero_, master_)).ChangeSkinOf(host);
    }

private:
    HeroType hero_;
    bool master_;
};

}  // namespace

std::shared_ptr<const FigureLook> LookOf(HeroType hero, bool master) {
    static std::map<std::pair<HeroType, bool>, std::shared_ptr<const FigureLook>> looks;
    std::shared_ptr<const FigureLook>& look = looks[{hero, master}];
    if (!look) look = MakeHeroLook(hero, master);
    return look;
}

const HeroSkinDataPack& HeroSkins() {
    static const HeroSkinDataPack pack = [] {
        HeroSkinDataPack all;
        for (const HeroKind& kind : HeroKinds()) {
            const HeroType hero = kind.definition.heroType;
            PlayerWeapon* weapon = DefaultWeaponItemOf(hero);
            all.heroNonMasterSkins.push_back({hero, {std::make_shared<HeroSkinChange>(hero, false), weapon}});
            all.heroMasterSkins.push_back({hero, {std::make_shared<HeroSkinChange>(hero, true), weapon}});
        }
        return all;
    }();
    return pack;
}

}  // namespace game
