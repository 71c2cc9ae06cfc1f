#include "templates/widgets/buttons.h"

namespace game {
namespace {
constexpr float kCornerButton = 108;
}  // namespace

RectTransform& AddSeenPart(RectTransform& place) {
    place.Object().AddComponent<TouchArea>();
    return AddRect(place, "Key").Stretch();
}

void DrawButtonFace(RectTransform& seen, const ButtonFace& face) {
    DrawKey(seen, face.look);
    if (face.label.empty()) {
        AddIcon(seen, face.icon, std::min(seen.Size().x, seen.Size().y) * 0.56f, Vec2(0.5f), {0, 5});
    } else {
        AddKeyLabel(seen, face.label, face.textSize, face.icon);
    }
}

RectTransform& DrawButton(RectTransform& place, const ButtonFace& face) {
    RectTransform& key = AddSeenPart(place);
    DrawButtonFace(key, face);
    return key;
}

UIAdButton& AddAdButton(RectTransform& place, std::string adPlace, std::string label, float textSize) {
    RectTransform& key = DrawButton(place, {std::move(label), "film", kVioletKey, textSize});
    // The arrow that is shown in place of the film while no advert is ready.
    const SceneObject* words = key.Object().Find("Face");
    RectTransform& face = words ? *words->Rectangle() : key;
    Image& film = *face.Object().Find("film")->GetComponent<Image>();
    Image& loading = AddIcon(face, "refresh", film.Rectangle().Size().x);
    loading.Object().SetSiblingIndex(1);
    loading.Object().SetActive(false);
    UIAdButton& button = MakeButton<UIAdButton>(place, key);
    button.adPlace = std::move(adPlace);
    button.adImage = &film;
    button.loadingImage = &loading;
    return button;
}

void AddWordsAbove(const UIButton& button, std::string words, float textSize) {
    constexpr float kSide = 16, kTop = 10, kBottom = 18;
    RectTransform& key = *button.scaleObjects.front();
    const float half = key.Size().y / 2;
    key.Object().Find("Face")->Rectangle()->Stretch(kSide, kSide, half - kTop, kBottom);
    AddLabel(AddRect(key, "Words").Stretch(kSide, kSide, kTop, half), std::move(words), textSize);
}

UIButton& AddCloseButton(RectTransform& panel) {
    RectTransform& place = AddRect(panel, "Close").SetAnchors({1, 1}).SetSizeDelta(Vec2(kCornerButton));
    UIButton& button = AddButton(place.SetAnchoredPosition({-14, -14}), {.icon = "cross", .look = kRedKey});
    // Makes the area that can be touched larger than the button.
    AddRect(place, "Edge").Stretch(-20, -20, -20, -20).Object().AddComponent<TouchArea>();
    return button;
}

UIButton& AddBackButton(RectTransform& column) {
    RectTransform& place = AddRect(column, "Back").Attach({0, 0}).SetSizeDelta({150, 130});
    return AddButton(place.SetAnchoredPosition({kEdge, kEdge * 2}), {.icon = "back", .look = kBlueKey});
}

}  // namespace game
