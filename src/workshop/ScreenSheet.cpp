// All finished screens of the registry in one picture, so that a fault shows at a glance:
//
//     sheet FILE.png [WORD]        as thumbnails with their names, over whatever the scene shows; or those with that word in
//     their names
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"
#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Template.h"
#include "engine/widgets/Label.h"
#include "engine/workshop/Script.h"
#include "ui/Doors.h"
#include "workshop/Occasions.h"

namespace bowling {

namespace {

using doors::Entry, doors::PanelOf;

/// Grows downwards by rows of pictures that are all of one size.
class Sheet {
public:
    void Add(const Image& picture) {
        if (count % Columns == 0) image.height += picture.height + Gap;
        image.width = Columns * (picture.width + Gap);
        image.pixels.resize(static_cast<size_t>(image.width) * static_cast<size_t>(image.height), Paper);
        const int left = count++ % Columns * (picture.width + Gap), top = image.height - picture.height;
        for (int y = 0; y < picture.height; ++y)
            std::copy_n(&picture.pixels[static_cast<size_t>(y * picture.width)], picture.width,
                        &image.pixels[static_cast<size_t>((top + y) * image.width + left)]);
    }
    const Image& Picture() const { return image; }

private:
    static constexpr int      Columns = 12, Gap = 6;
    static constexpr uint32_t Paper = 0xFF000000;

    Image image;
    int   count = 0;
};

/// The screen as it is drawn now, with its name on a strip below it. The sign shows that name over its upper edge.
Image Thumbnail(Object& sign, std::string_view name) {
    const Image picture = Halved(Window::Read());
    sign.SetActive(true);
    sign.GetBelow<Label>()->SetText(std::string(name));
    RunFrames(1);
    const Image named = Halved(Window::Read());
    sign.SetActive(false);

    constexpr int Strip = 18;  // half the height of the sign
    Image         both{picture.width, picture.height + Strip, picture.pixels};
    both.pixels.insert(both.pixels.end(), named.pixels.begin(), named.pixels.begin() + Strip * named.width);
    return both;
}

std::string DrawSheet(const std::vector<std::string>& words) {
    if (!Window::IsOpen() && !Window::Open(Window::Kind::Offscreen)) return "there is nothing to draw on";
    UIPopupPanelManager::Instance()->Init();
    const auto        form = Template::Parse(R"(<panel depth="30000"><box shape="night" width="640" height="36" anchor="top">
                                                  <label style="label white" width="630"/></box></panel>)",
                                             "sheet");
    const Ref<Object> sign = form->Copy(Prefabs().UICamera()->Owner());
    sign->SetActive(false);

    SeatPlayers();

    Sheet sheet;
    for (const Entry entry : PrefabManager::Screens()) {
        const Ref<UIPopupPanel> panel = PanelOf(entry);
        if (!panel || (words.size() > 2 && PrefabManager::NameOf(entry).find(words[2]) == std::string_view::npos)) continue;
        Renderer::Rest(true);
        try {
            OpenWithOccasion(entry);
        } catch (const std::exception& error) { LogError(PrefabManager::NameOf(entry), " does not open: ", error.what()); }
        Renderer::Rest(false);
        RunFrames(2);
        if (panel && panel->IsActive())
            sheet.Add(Thumbnail(*sign, PrefabManager::NameOf(entry))), panel->OutNow();
        else
            LogInfo(PrefabManager::NameOf(entry), " shows nothing by itself");
    }
    UIPopupPanelManager::CloseAll();
    return Files::WriteAtomic(words.at(1), EncodePng(sheet.Picture())) ? "" : "cannot write " + words[1];
}

const ScriptCommand sheet("sheet", DrawSheet);

}  // namespace
}  // namespace bowling
