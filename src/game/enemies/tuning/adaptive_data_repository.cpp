#include "game/enemies/tuning/adaptive_data_repository.h"

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "game/core/config/remote_config.h"
#include "game/enemies/tuning/google_doc_parser.h"

namespace game {
namespace {

// The remote configuration may name a file that was not shipped. Then file 0 is used, as enemies without
// numbers could not walk to what they notice.
std::string TuningText(int mode) {
    for (const int tried : {mode, 0}) {
        const std::string name = "enemies/AdaptiveData_" + std::to_string(tried) + ".csv";
        if (std::filesystem::exists(ContentFile(name))) return ReadContent(name);
        Log::Error("There is no " + name);
    }
    return "";
}

}  // namespace

GoogleDocParser& AdaptiveDataRepository::GetOrCreateGoogleDocParser() {
    if (!googleDocParser_)
        googleDocParser_ =
            std::make_shared<GoogleDocParser>(TuningText(RemoteConfigInitter::CurrentAdaptiveModeIndex));
    return *googleDocParser_;
}

}  // namespace game
