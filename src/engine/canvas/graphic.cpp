#include "engine/canvas/graphic.h"

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/painter.h"
#include "engine/canvas/rect_parts.h"

namespace engine {

Graphic::Graphic() = default;
Graphic::~Graphic() = default;

RectTransform& Graphic::Rectangle() const { return RectParts::Of(*this); }
void Graphic::OnAttached(bool keptWorldPose) { RectParts::Enter(RectParts::GraphicOn, *this); }
void Graphic::OnDetached() { RectParts::Leave(RectParts::GraphicOn, *this); }

void CanvasGroup::OnAttached(bool keptWorldPose) { RectParts::Enter(RectParts::GroupOn, *this); }
void CanvasGroup::OnDetached() { RectParts::Leave(RectParts::GroupOn, *this); }

void Mask::OnAttached(bool keptWorldPose) { RectParts::Enter(RectParts::MaskOn, *this); }
void Mask::OnDetached() { RectParts::Leave(RectParts::MaskOn, *this); }

}  // namespace engine
