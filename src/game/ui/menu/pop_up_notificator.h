#pragma once
#include "game/ui/widgets/pop_up_notificator.h"
