#include "templates/player/character/hero_looks.h"

#include <map>

#include "game/player/character/skin_change.h"
#include "templates/core/figures/figure_look.h"
#include "templates/player/character/hero_extras.h"

namespace game {
namespace {

// The colours are those of his portrait.
FigureStyle StyleOf(HeroType hero) {
    switch (hero) {
        case HeroType::outfit_default:
            return {.skin = Color::Hex(0xf2bd91),
                    .hairColor = Color::Hex(0x6b3a1f),
                    .top = Color::Hex(0x16a5a0),
                    .accent = Color::Hex(0xff8a1f),
                    .bottom = Color::Hex(0x24324a),
                    .shoes = Color::Hex(0xf4efe6),
                    .gloves = Color::Hex(0x24324a),
                    .hair = Hair::Swept,
                    .headgear = Headgear::Headband,
                    .face = Face::EyeMask,
                    .outfit = Outfit::Hoodie};
        case HeroType::outfit_agirl:
            return {.girth = 0.86f,
                    .hairColor = Color::Hex(0xd24a2e),
                    .top = Color::Hex(0x2d2f4a),
                    .accent = Color::Hex(0xff5e9c),
                    .bottom = Color::Hex(0x2d2f4a),
                    .shoes = Color::Hex(0xff5e9c),
                    .gloves = Color::Hex(0xff5e9c),
                    .hair = Hair::Bob,
                    .face = Face::Sunglasses,
                    .outfit = Outfit::Jacket};
        case HeroType::outfit_shadow:
            return {.girth = 0.9f,
                    .headgearColor = Color::Hex(0x2c2440),
                    .top = Color::Hex(0x2c2440),
                    .accent = Color::Hex(0xe8305a),
                    .bottom = Color::Hex(0x211b31),
                    .shoes = Color::Hex(0x16121f),
                    .gloves = Color::Hex(0x16121f),
                    .headgear = Headgear::Hood,
                    .face = Face::Gaiter,
                    .stern = true};
        case HeroType::outfit_sleekhand:
            return {.height = 1.05f,
                    .hairColor = Color::Hex(0x2a2433),
                    .headgearColor = Color::Hex(0x3a3046),
                    .top = Color::Hex(0x8e2541),
                    .accent = Color::Hex(0xffd23f),
                    .bottom = Color::Hex(0x3a1424),
                    .shoes = Color::Hex(0x221a22),
                    .gloves = kWhite,
                    .headgear = Headgear::WideHat,
                    .face = Face::Moustache,
                    .outfit = Outfit::Suit};
        case HeroType::outfit_trigoggle:
            return {.headgearColor = Color::Hex(0x2f4a38),
                    .top = Color::Hex(0x3c6b4c),
                    .accent = Color::Hex(0x26352c),
                    .bottom = Color::Hex(0x26352c),
                    .shoes = Color::Hex(0x1a211c),
                    .gloves = Color::Hex(0x7cff5a),
                    .hair = Hair::None,
                    .headgear = Headgear::Beanie,
                    .outfit = Outfit::Vest};
        case HeroType::outfit_duskcape:
            return {.height = 1.04f,
                    .girth = 1.08f,
                    .headgearColor = Color::Hex(0x2f55b8),
                    .top = Color::Hex(0x35539a),
                    .accent = Color::Hex(0x6be3ff),
                    .bottom = Color::Hex(0x1d2c52),
                    .shoes = Color::Hex(0x6be3ff),
                    .gloves = Color::Hex(0x1d2c52),
                    .headgear = Headgear::Hood,
                    .face = Face::EyeMask};
        case HeroType::outfit_trooper:
            return {.girth = 1.2f,
                    .headgearColor = Color::Hex(0x9fc24a),
                    .top = Color::Hex(0x7f9a45),
                    .accent = Color::Hex(0x6e8a30),
                    .bottom = Color::Hex(0x5f7041),
                    .shoes = Color::Hex(0x3a3a2c),
                    .hair = Hair::None,
                    .headgear = Headgear::Helmet,
                    .outfit = Outfit::Shirt,
                    .shortSleeves = true,
                    .backpack = true};
        case HeroType::outfit_imposter:
            return {.hairColor = Color::Hex(0x1f1b2c),
                    .top = Color::Hex(0xd22b42),
                    .accent = kWhite,
                    .bottom = Color::Hex(0xd22b42),
                    .shoes = Color::Hex(0x1f1b2c),
                    .gloves = kWhite,
                    .outfit = Outfit::Coat};
        case HeroType::outfit_blaze:
            return {.hairColor = Color::Hex(0xff9a1f),
                    .top = Color::Hex(0xe8481e),
                    .accent = Color::Hex(0xffe14d),
                    .bottom = Color::Hex(0x5a1c10),
                    .shoes = Color::Hex(0xffe14d),
                    .gloves = Color::Hex(0xffe14d),
                    .hair = Hair::None,
                    .outfit = Outfit::Jacket};
        case HeroType::outfit_snowy:
            return {.girth = 1.15f,
                    .hairColor = Color::Hex(0x8a5a3a),
                    .headgearColor = Color::Hex(0x8fd6ff),
                    .top = Color::Hex(0x3f8fe0),
                    .accent = kWhite,
                    .bottom = Color::Hex(0xdcefff),
                    .shoes = Color::Hex(0x2a62a8),
                    .gloves = kWhite,
                    .headgear = Headgear::Beanie,
                    .outfit = Outfit::Coat,
                    .scarf = true};
        case HeroType::outfit_crispy:
            return {.skin = Color::Hex(0xe8334a),
                    .top = Color::Hex(0xe8334a),
                    .accent = kWhite,
                    .bottom = Color::Hex(0xffd23f),
                    .shoes = kWhite,
                    .gloves = kWhite,
                    .hair = Hair::None};
        case HeroType::outfit_hacker:
            return {.headgearColor = Color::Hex(0x2c3850),
                    .top = Color::Hex(0x2c3850),
                    .accent = Color::Hex(0x4dffb0),
                    .bottom = Color::Hex(0x20283a),
                    .shoes = Color::Hex(0x4dffb0),
                    .headgear = Headgear::Hood,
                    .face = Face::Visor,
                    .outfit = Outfit::Hoodie};
        case HeroType::outfit_blackgoo:
            return {.girth = 1.15f,
                    .skin = Color::Hex(0x1f1b30),
                    .top = Color::Hex(0x1f1b30),
                    .accent = Color::Hex(0x6d5aa8),
                    .bottom = Color::Hex(0x1f1b30),
                    .shoes = Color::Hex(0x14121f),
                    .hair = Hair::None};
        case HeroType::outfit_zombie:
            return {.skin = Color::Hex(0x9ccb6b),
                    .hairColor = Color::Hex(0x33422a),
                    .top = Color::Hex(0x6a4f86),
                    .accent = Color::Hex(0xd94a5a),
                    .bottom = Color::Hex(0x3d3a55),
                    .shoes = Color::Hex(0x9ccb6b),
                    .hair = Hair::None,
                    .outfit = Outfit::Suit,
                    .shortSleeves = true};
        case HeroType::outfit_yellowpip:
            return {.height = 0.8f,
                    .girth = 1.25f,
                    .skin = Color::Hex(0xffe04a),
                    .top = Color::Hex(0x2f6bd8),
                    .accent = Color::Hex(0xff8a1f),
                    .bottom = Color::Hex(0x2f6bd8),
                    .shoes = Color::Hex(0xff8a1f),
                    .gloves = Color::Hex(0xffd21f),
                    .hair = Hair::None,
                    .shortSleeves = true};
        case HeroType::outfit_none:
            break;
    }
    throw OutOfRangeError("hero");
}

void WearGold(FigureStyle& style) {
    style.top = Color::Hex(0xf7b422);
    style.bottom = Color::Hex(0x8a5a12);
    style.shoes = style.gloves = Color::Hex(0xffe08a);
}

std::shared_ptr<const FigureLook> MakeHeroLook(HeroType hero, bool master) {
    FigureStyle style = StyleOf(hero);
    if (master) WearGold(style);
    FigureLook look = *MakeLook(HeroTypeExtensions::GetId(hero) + (master ? ", master" : ""), style);
    const auto add = [&](Bone bone, const Mesh& extras) {
        if (extras.positions.empty()) return;
        std::shared_ptr<Mesh>& part = look.parts[static_cast<int>(bone)];
        part = Mesh(*part).Add(extras).Share();
    };
    constexpr float kHeadScale = 0.56f / 0.49f;  // as heads are drawn, against the ordinary
    add(Bone::Head, HeadExtras(hero).Move(glm::scale(Mat4(1), Vec3(kHeadScale))));
    add(Bone::Spine2, ChestExtras(hero));
    return std::make_shared<const FigureLook>(std::move(look));
}

// A look takes a while to make, so it is made when somebody wears it.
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
        for (const HeroType hero : HeroTypeExtensions::All()) {
            if (hero == HeroType::outfit_none) continue;
            all.heroNonMasterSkins.push_back({hero, {std::make_shared<HeroSkinChange>(hero, false)}});
            all.heroMasterSkins.push_back({hero, {std::make_shared<HeroSkinChange>(hero, true)}});
        }
        return all;
    }();
    return pack;
}

}  // namespace game
