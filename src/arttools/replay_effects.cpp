// All particles of the scene from the begin.
#include "core/console_command.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/particle_effect.h"

const ConsoleCommand kReplay{"ReplayEffects", "Play all particles of the scene anew.", [](const List<std::string>&) {
                               for (const auto& effect : Scene().Top().GetBelow<ParticleEffect>()) {
                                 // Rewinding comes first, so that an effect which is halfway
                                 // through starts from its begin instead of going on.
                                 effect->Rewind();
                                 effect->Play();
                               }
                             }};
