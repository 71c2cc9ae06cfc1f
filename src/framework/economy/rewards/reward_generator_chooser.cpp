#include "framework/economy/rewards/reward_generator_chooser.h"
