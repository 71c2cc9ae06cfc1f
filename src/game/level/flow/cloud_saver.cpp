#include "game/level/flow/cloud_saver.h"

#include "game/core/cloud/cloud_save_manager.h"
#include "game/level/flow/level_flow_controller.h"

namespace game {

void CloudSaver::OnCreated() {
    if (!CloudSaveManager::instance) return;
    GetComponent<LevelFlowController>()->EventIntroStarted.Add(
        this, [] { CloudSaveManager::instance->UploadSave(); });
}

}  // namespace game
