#include "game/tools/debug/marketing.h"

#include "engine/scene/scene.h"
#include "engine/scene/world.h"

namespace game {

void UISceneNameSetter::OnEnabled() { sceneName->text = World::Current().ActiveScene().Path(); }

}  // namespace game
