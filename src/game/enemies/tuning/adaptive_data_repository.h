#pragma once
#include <memory>

#include "game/base/singletons.h"

namespace game {

class GoogleDocParser;

// Keeps the tuning text of this level: which of them it is, the publisher says.
class AdaptiveDataRepository final : public SingletonMono<AdaptiveDataRepository> {
public:
    GoogleDocParser& GetOrCreateGoogleDocParser();

private:
    std::shared_ptr<GoogleDocParser> googleDocParser_;
};

}  // namespace game
