#pragma once
#include "game/economy/rewards/reward_adder.h"
