#include "templates/core/figures/people.h"

namespace game {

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

}  // namespace game
