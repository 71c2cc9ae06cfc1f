#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "game/widgets/button.h"

// Data and widgets for a screen on which the player chooses skins.
namespace game {

struct CustomizeSkin {
    std::shared_ptr<Sprite> spr;
    int prefsIndex = 0;
    const Template* skinObject = nullptr;
};
struct CustomizeSkinsType {
    std::string type, letters;
    std::vector<CustomizeSkin> skins;
};
struct CustomizeSkins {
    std::string name;
    std::vector<CustomizeSkinsType> types;
};
struct CustomizeSettings {
    std::vector<CustomizeSkins> customizeSkins;
    Color bgColor = kWhite;
    std::vector<std::shared_ptr<Sprite>> labelSprites;
    std::shared_ptr<Sprite> activeBtnSpr, unactiveBtnSpr, lockedBtnSpr;
};

class CustomizeBtn final : public Component {
public:
    Ref<UIButton> btn;
    Ref<Image> bgImg;

    void SetupBtn(const std::shared_ptr<Sprite>& background, bool active);
};

class CustomizeLebel final : public Component {
public:
    Ref<Text> labelText;
    Ref<Image> labelImg;

    void SetLabelText(const std::string& text, const std::shared_ptr<Sprite>& sprite);
};

// Tabs, of which the chosen one is taller.
class CustomizeMark final : public Component {
public:
    std::vector<Ref<RectTransform>> marksRT;
    std::vector<Ref<Text>> marksText;

    void SetMarkText(int i, const std::string& text) { marksText.at(static_cast<size_t>(i))->text = text; }
    void SetMarkActive(int index, bool instant);
};

class CustomizeScrollNode final : public Component {
public:
    static inline Event<int> CustomizeBtnPressed;

    std::vector<Ref<CustomizeBtn>> btns;

    void SetupNodeBtn(int i, const std::shared_ptr<Sprite>& background, bool active);
    void BtnPressed(int i) { CustomizeBtnPressed(i); }
    void ScaleBtn(int i);
    Vec3 BtnPos(int i) const;
};

}  // namespace game
