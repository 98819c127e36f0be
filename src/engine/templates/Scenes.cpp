/*
 * Switches scenes through posted steps, with one pending name for all requests. LoadInBackground
 * notes the name and posts the reading of its template; Enter runs after that reading and once
 * more after Allow, and does nothing until a name is pending and entering is allowed.
 */
#include "engine/templates/Scenes.h"

#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/templates/Template.h"

namespace engine::Scenes {

namespace {
std::string              current, coming;
std::vector<Ref<Object>> kept;
bool                     allowed  = false;
float                    progress = 1;

void Enter() {
    if (!allowed || coming.empty()) return;
    const auto scene = Template::Load("scenes/" + coming);
    // Clearing the name keeps a later Allow from trying the missing scene again.
    if (!scene || !scene->Original()) return LogError("there is no scene ", std::exchange(coming, {}), ": the present one stays");
    // Walks a copy, as destroying a root may change the list itself. One kept object below a root
    // saves the whole root.
    for (const Ref<Object> root : std::vector<Ref<Object>>(Roots().begin(), Roots().end()))
        if (root && std::none_of(kept.begin(), kept.end(), [&](const Ref<Object>& one) { return one && one->IsBelow(root); }))
            root->Destroy();
    current  = std::exchange(coming, {});
    progress = 1;
    scene->Copy();
}
}  // namespace

void               Load(std::string name) { LoadInBackground(std::move(name), true); }
void               Reload() { Load(current); }
const std::string& Current() { return current; }
void               Keep(Object& object) { kept.push_back(&object); }

void LoadInBackground(std::string name, bool mayEnter) {
    coming   = std::move(name);
    allowed  = mayEnter;
    progress = 0;
    Post([] {
        Template::Load("scenes/" + coming);  // kept from now on, so that entering is quick
        if (!coming.empty()) progress = 0.9f;
        Enter();
    });
}
void Allow() {
    allowed = true;
    Post(Enter);
}
float Progress() { return progress; }

}  // namespace engine::Scenes
