#pragma once
// What the app's and the games' classes include. Their own namespaces come first in look-ups, so a puzzle may have a
// Board or a Level of its own.
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/Skeleton.h"
#include "Engine/Base/Log.h"
#include "Engine/Base/Math.h"
#include "Engine/Base/Random.h"
#include "Engine/Colliders/Overlap.h"
#include "Engine/Colliders/Query.h"
#include "Engine/Core/Objects/Component.h"
#include "Engine/Core/Objects/Shown.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Tween.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/LineRenderer.h"
#include "Engine/Drawing/Material.h"
#include "Engine/Drawing/Particles.h"
#include "Engine/Drawing/SpriteRenderer.h"
#include "Engine/Input/Pointer.h"
#include "Engine/Sound/SoundClip.h"
#include "Engine/Sound/SoundSource.h"
#include "Engine/Text/Label.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/Image.h"

using namespace Engine;
