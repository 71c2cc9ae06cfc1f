#include "templates/core/figures/people.h"

namespace game {

std::shared_ptr<const FigureLook> GuardLook(GuardKind kind) {
    static const auto patrol = MakeLook("patrol guard", {.hairColor = Color::Hex(0x3a2a22),
                                                         .headgearColor = Color::Hex(0x27407a),
                                                         .top = Color::Hex(0x3f66b8),
                                                         .accent = Color::Hex(0xffd24a),
                                                         .bottom = Color::Hex(0x22315c),
                                                         .shoes = Color::Hex(0x1c1a20),
                                                         .headgear = Headgear::PeakedCap,
                                                         .face = Face::Moustache,
                                                         .outfit = Outfit::Shirt,
                                                         .shortSleeves = true,
                                                         .stern = true});
    static const auto heavy = MakeLook("heavy guard", {.height = 1.08f,
                                                       .girth = 1.4f,
                                                       .headgearColor = Color::Hex(0x55603c),
                                                       .top = Color::Hex(0x6f7a4a),
                                                       .accent = Color::Hex(0xc2452f),
                                                       .bottom = Color::Hex(0x434a31),
                                                       .shoes = Color::Hex(0x211f1d),
                                                       .gloves = Color::Hex(0x211f1d),
                                                       .hair = Hair::None,
                                                       .headgear = Headgear::Helmet,
                                                       .face = Face::Sunglasses,
                                                       .outfit = Outfit::Vest,
                                                       .stern = true,
                                                       .shoulderPads = true});
    static const auto blade = MakeLook("blade guard", {.height = 0.98f,
                                                       .girth = 0.86f,
                                                       .skin = Color::Hex(0xe8b48c),
                                                       .headgearColor = Color::Hex(0x3a2d52),
                                                       .top = Color::Hex(0x4a3a68),
                                                       .accent = Color::Hex(0xe8305a),
                                                       .bottom = Color::Hex(0x2e2542),
                                                       .shoes = Color::Hex(0x1d1828),
                                                       .gloves = Color::Hex(0xe8305a),
                                                       .headgear = Headgear::Hood,
                                                       .face = Face::Gaiter,
                                                       .outfit = Outfit::Shirt,
                                                       .stern = true,
                                                       .scarf = true});
    switch (kind) {
        case GuardKind::Patrol:
            return patrol;
        case GuardKind::Heavy:
            return heavy;
        case GuardKind::Blade:
            return blade;
    }
    throw OutOfRangeError("kind");
}

std::shared_ptr<const FigureLook> HostageLook(bool female) {
    static const auto woman = MakeLook("hostage, female", {.girth = 0.9f,
                                                           .hairColor = Color::Hex(0xb8442c),
                                                           .top = Color::Hex(0xffc93c),
                                                           .accent = Color::Hex(0xffffff),
                                                           .bottom = Color::Hex(0xffc93c),
                                                           .shoes = Color::Hex(0xd9623a),
                                                           .hair = Hair::Ponytail,
                                                           .outfit = Outfit::Dress,
                                                           .shortSleeves = true});
    static const auto man = MakeLook("hostage, male", {.skin = Color::Hex(0xc98a5e),
                                                       .hairColor = Color::Hex(0x2a1c18),
                                                       .top = Color::Hex(0xfff3d6),
                                                       .accent = Color::Hex(0xe0453a),
                                                       .bottom = Color::Hex(0xb98b4e),
                                                       .shoes = Color::Hex(0x5a3522),
                                                       .hair = Hair::Curls,
                                                       .face = Face::Glasses,
                                                       .outfit = Outfit::Suit});
    return female ? woman : man;
}

std::shared_ptr<const FigureLook> ZombieLook() {
    static const auto look = MakeLook("zombie", {.skin = Color::Hex(0x93c47d),
                                                 .hairColor = Color::Hex(0x39452f),
                                                 .top = Color::Hex(0x8a5a78),
                                                 .accent = Color::Hex(0xd8cfc0),
                                                 .bottom = Color::Hex(0x4c5566),
                                                 .shoes = Color::Hex(0x3a3430),
                                                 .hair = Hair::Mohawk,
                                                 .outfit = Outfit::Jacket,
                                                 .shortSleeves = true});
    return look;
}

}  // namespace game
