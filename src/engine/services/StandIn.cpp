#include "engine/services/StandIn.h"

#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"

namespace engine {

namespace {

struct Instruction {
    Mood  mood;
    float delay;
};
std::map<std::string, Instruction, std::less<>> instructions;

struct Pending {
    uint64_t              frame;  // of the question
    double                due;
    std::function<void()> answer;
};
std::vector<Pending> pending;

void AnswerWhatIsDue() {
    // A delay of 0 is due at once by the clock, but the frame test holds it back, so a callback
    // does not run inside the call that asked.
    const auto           isDue = [](const Pending& p) { return p.frame != Time::Frame() && p.due <= Time::Real() + 1e-6; };
    std::vector<Pending> due;
    // Due entries leave pending before the first is called, since an answer may ask again and
    // push_back would upset a loop over pending.
    std::copy_if(pending.begin(), pending.end(), std::back_inserter(due), isDue);
    std::erase_if(pending, isDue);
    for (const Pending& p : due) p.answer();
}

}  // namespace

void SetMood(std::string_view service, Mood mood, float delay) {
    instructions.insert_or_assign(std::string(service), Instruction{mood, delay});
}

Mood StandIn::CurrentMood() const {
    const auto told = instructions.find(name);
    return told == instructions.end() ? usual : told->second.mood;
}

void StandIn::Answer(std::function<void(bool)> answer) const {
    static const bool hasTurn = (AtStage(Stage::Input, AnswerWhatIsDue), true);
    (void)hasTurn;
    const Mood mood = CurrentMood();
    if (mood == Mood::IsSilent) return;
    const auto  told  = instructions.find(name);
    const float delay = told == instructions.end() ? 0 : told->second.delay;
    pending.push_back(
        {Time::Frame(), Time::Real() + delay, [answer = std::move(answer), mood] { answer(mood == Mood::Succeeds); }});
}

}  // namespace engine
