#include "game/screens/rewards/hero_reward_items.h"

#include "engine/scene/scene_object.h"
#include "game/base/log.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/assets_manager.h"
#include "game/economy/heroes/hero_presentation.h"
#include "game/screens/rewards/icon_reward_item.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
std::shared_ptr<Sprite> FaceOf(HeroType hero) {
    const HeroPresentation* presentation = AssetsManager::GetHeroPresentation(hero);
    if (!presentation) throw Error("there is no presentation of " + HeroTypeExtensions::GetId(hero));
    return presentation->GetHeroIcon();
}
}  // namespace

Routine UIHeroCardBase::AppearAnimation(Vec3 startPosition, Vec3 endPosition) {
    return SpinIn(Object(), startPosition, endPosition);
}
Routine UIHeroCardBase::FlyInOfferAnimation(Vec3 endPosition) {
    Object().SetPosition(endPosition);
    co_await NextTick();
}
Routine UIHeroCardBase::GiveRewardAnimation() { co_await NextTick(); }

void UIHeroRewardItem::Build(const UIRewardItemArgs& args) {
    UIHeroCardBase::Build(args);
    if (generalIconImage)
        generalIconImage->sprite = AssetsManager::GetIcon(
            args.item.type, args.isFree ? RewardIconType::Normal : RewardIconType::Epic);
    if (args.item.hero == kNoHero) DLog::Error("HeroType = outfit_none when building Hero Reward!");
    if (background) background->color = args.bgColor == kClear ? kWhite.WithAlpha(0) : args.bgColor;
    if (heroIconImage) heroIconImage->sprite = FaceOf(args.item.hero);
}

Routine UIHeroRewardItem::AppearAnimation(Vec3 startPosition, Vec3 endPosition) {
    PlayUiSound(AudioPlace::UI_Card_Spin);
    return UIHeroCardBase::AppearAnimation(startPosition, endPosition);
}

void UIHeroRewardItem::UpdatePercentage(int cardPercents) {
    if (percentsText) percentsText->text = std::to_string(cardPercents);
}

void UIHeroPercentRewardItem::Build(const UIRewardItemArgs& args) {
    UIHeroCardBase::Build(args);
    if (args.item.hero == kNoHero)
        throw Error("HeroType = HeroType.outfit_none is unhandled exception right now!");
    heroIconImage->sprite = FaceOf(args.item.hero);
    background->color = args.bgColor == kClear ? kWhite : args.bgColor;
}

}  // namespace game
