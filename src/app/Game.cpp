/*
 * Gives the engine its store and film services and prepares theme and localization before it
 * enters the first scene, so that the scene finds all of them in place.
 */
#include "app/Game.h"

#include "core/UILocalizationManager.h"
#include "engine/loop/Loop.h"
#include "engine/templates/Scenes.h"
#include "engine/templates/Template.h"
#include "services/LocalFilms.h"
#include "shop/store/LocalStore.h"

namespace bowling {

void StartGame() {
    engine::UseService<engine::Store>(std::make_unique<LocalStore>());
    engine::UseService<engine::RewardedVideos>(std::make_unique<LocalFilms>());
    engine::LoadTheme();
    UILocalizationManager::Instance();
    engine::Scenes::Load("Start");
    engine::SetTargetFrameRate(50);
}

}  // namespace bowling
