#pragma once
#include "game/economy/assets_manager.h"
