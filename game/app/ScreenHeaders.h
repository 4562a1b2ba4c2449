// What nearly every screen uses, compiled once for all of them. A change in one of these headers builds every screen
// again: what changes often, or what only one topic needs, stays out.
#pragma once

#include "engine/core/Std.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/data/Format.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/Installer.h"
#include "game/app/SceneView.h"
#include "game/master/ClientMaster.h"
#include "game/master/MasterSubSystem.h"
#include "game/master/MasterUtility.h"
#include "game/player/PlayerDataService.h"
#include "game/sound/SoundController.h"
