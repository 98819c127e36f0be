/*
 * Shows one of the shop's balls for a few seconds in place of an advert and then hands the caller
 * a result. Show copies the screen from a template and Play stops the game's clock; from then on
 * Step reads the real time, which goes on regardless. The countdown and the skip meet in End,
 * which closes the screen before it tells the caller. A static reference to the film lets the back
 * key and LocalFilms::Close reach it.
 */
#include "services/LocalFilms.h"

#include "core/SceneComponent.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/templates/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "shop/equipment/EquipmentKind.h"

namespace bowling {

/// Runs on the real clock: the game stands still below it.
class FilmScreen final : public SceneComponent {
public:
    void Play(const Action<Adverts::Result>& newFinished) {
        finished = newFinished;
        ShowBall();
        began = Time::Real();
        scale = Time::Scale();
        Time::SetScale(0);
        // Before any screen below has its turn, or the back key would be theirs.
        static const bool hasTurn = (AtStage(Stage::Touches, [] { shown&& Input::TakeBack() ? shown->OnSkip() : void(); }), true);
        (void)hasTurn;
        // The handler above is set up once a run, so it goes through this reference and finds the
        // film of the moment.
        shown = this;
    }
    void Close() {
        // Only a clock that still stands gets the old scale back; one that has been set going
        // during the film keeps its new pace.
        if (Time::Scale() == 0) Time::SetScale(scale);
        Owner()->Destroy();
    }
    static Ref<FilmScreen> Shown() { return shown; }

private:
    static constexpr float        Length = 6;  // seconds; the server pays one every five
    static inline Ref<FilmScreen> shown;

    void Step() override {
        const float time = Time::Real() - began, left = Length - time;
        if (left <= 0) return End(Adverts::Result::Finished);
        // Rounded up: 5.2 s left read as 6, and 0 never appears, since the line above has ended
        // the film by then.
        labelLeft->SetText(std::to_string(static_cast<int>(std::ceil(left))));
        Turn(time);
    }
    /// The ball rolls in, and the light behind it goes round.
    void Turn(float time) {
        constexpr float Arrival = 0.9f, Way = 520, Degrees = 540;
        // Falls from 1 to 0 within Arrival and stays there. Halfway, at 0.45 s, it is 0.125, so
        // the ball is 65 units left of its goal: fast at first, slow at the end.
        const float     away = std::pow(std::max(0.f, 1 - time / Arrival), 3.f);
        texBall->Owner()->SetLocalPosition({-Way * away, ballPlace.y, ballPlace.z});
        texBall->Owner()->SetLocalEuler({0, 0, Degrees * away - 4 * time});
        rays->SetLocalEuler({0, 0, 12 * time});
    }
    /// Each film the next one of those that he lacks.
    void ShowBall() {
        static size_t       count = 0;
        const EquipmentKind balls(CommonDefine::EquipTitleType::Ball);
        auto                rows = balls.Rows();
        const auto          first =
            std::stable_partition(rows.begin(), rows.end(), [&](const EquipmentRow& row) { return !balls.IsMine(row.id); });
        const size_t lacks = static_cast<size_t>(first - rows.begin());
        // The balls he lacks stand in front, and count runs on from film to film: with three
        // lacking, the places are 0, 1, 2, 0. When he has all, max keeps the divisor at 1 and the
        // first row is shown.
        const int    id    = rows.empty() ? balls.DefaultId() : rows[count++ % std::max<size_t>(lacks, 1)].id;
        ballPlace          = texBall->Owner()->LocalPosition();
        texBall->texture   = balls.IconOf(id);
        labelName->SetText(balls.NameOf(id));
        labelLine->SetText(balls.DescriptionOf(id));
    }
    void OnSkip() { End(Adverts::Result::Skipped); }
    void End(Adverts::Result result) {
        // Moved into a local first, because Close destroys the owner of this component.
        const auto told = std::exchange(finished, {});
        Close();
        told(result);
    }

    Action<Adverts::Result> finished;
    float                   began = 0, scale = 1;
    Vec3                    ballPlace;
    Ref<Picture>            texBall;
    Ref<Object>             rays;
    Ref<Label>              labelName, labelLine, labelLeft;
    FIELDS(texBall, rays, labelName, labelLine, labelLeft)
    OPERATIONS(OnSkip)
};
COMPONENT(FilmScreen, Component)

void LocalFilms::Show(const std::string&, Action<Result> finished) {
    if (CurrentMood() == Mood::Fails) return Answer([finished](bool) { finished(Result::Failed); });
    Template::Load("UI/Common/Film")->Copy<FilmScreen>()->Play(finished);
}

void LocalFilms::Close() {
    // Goes round End, so the action given to Show is not called.
    if (const Ref<FilmScreen> film = FilmScreen::Shown()) film->Close();
}

}  // namespace bowling
