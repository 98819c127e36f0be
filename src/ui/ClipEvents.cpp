// What the events of clips can call, and what else moves by itself: set up in templates alone.
#include "core/AudioManager.h"
#include "core/TimeHelper.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Particles.h"
#include "engine/math/Random.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Touches.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

/// Fires one of five groups of particles.
class AnimationEventParticle final : public SceneComponent {
    using Group = std::vector<Ref<Particles>>;

    static void Play(const Group& group) {
        for (const Ref<Particles>& one : group)
            if (one) one->Play();
    }
    void Play1() { Play(particle1); }
    void Play2() { Play(particle2); }
    void Play3() { Play(particle3); }
    void Play4() { Play(particle4); }
    void Play5() { Play(particle5); }

    Group particle1, particle2, particle3, particle4, particle5;
    FIELDS(OPTIONAL(particle1), OPTIONAL(particle2), OPTIONAL(particle3), OPTIONAL(particle4), OPTIONAL(particle5))
    OPERATIONS(Play1, Play2, Play3, Play4, Play5)
};
COMPONENT(AnimationEventParticle, Component)

/// Plays a sound.
class AnimationEventAudio final : public SceneComponent {
    void PlayAudio() { AudioManager::Instance()->PlayAudioClip(eventAudioClip, AudioType::Effect); }

    AudioManager::Clip eventAudioClip;
    FIELDS(eventAudioClip)
    OPERATIONS(PlayAudio)
};
COMPONENT(AnimationEventAudio, Component)

/// The same, never twice at a time.
class AnimationAudioObject final : public SceneComponent {
    void PlayAudio() {
        AudioManager& audio = *AudioManager::Instance();
        if (audio.IsPlaying(m_PlayAudio)) audio.StopAudioClip(m_PlayAudio);
        audio.PlayAudioClip(m_PlayAudio, AudioType::Effect);
    }

    AudioManager::Clip m_PlayAudio;
    FIELDS(m_PlayAudio)
    OPERATIONS(PlayAudio)
};
COMPONENT(AnimationAudioObject, Component)

/// Passes an event on to any component.
class AnimationEventListener final : public SceneComponent {
    void DoEvent() {
        if (script) script->CallLater(invokeFunction, 0);
    }

    Ref<Component> script;
    std::string    invokeFunction;
    FIELDS(OPTIONAL(script), invokeFunction)
    OPERATIONS(DoEvent)
};
COMPONENT(AnimationEventListener, Component)

/// Switches its object off, at the end of a clip.
class OnDisableAnimation final : public SceneComponent {
    void Disable() { SetActive(false); }
    OPERATIONS(Disable)
};
COMPONENT(OnDisableAnimation, Component)

/// Shows one picture after another.
class SpriteChangeAnimation final : public SceneComponent {
    void Step() override {
        if (!uiSprite) uiSprite = Owner()->Get<Sprite>();
        if (m_nextDelayTime >= TimeHelper::time() || spriteNames.empty() || !uiSprite) return;
        m_nextDelayTime = TimeHelper::time() + delayTime;
        const int count = static_cast<int>(spriteNames.size());
        m_spriteIndex   = isRand ? Random::Range(0, count) : (m_spriteIndex + 1) % count;
        uiSprite->SetSprite(spriteNames[static_cast<size_t>(m_spriteIndex)]);
    }

    Ref<Sprite>              uiSprite;
    std::vector<std::string> spriteNames;
    float                    delayTime = 0, m_nextDelayTime = 0;
    bool                     isRand        = false;
    int                      m_spriteIndex = 0;
    FIELDS(OPTIONAL(uiSprite), spriteNames, delayTime, isRand)
};
COMPONENT(SpriteChangeAnimation, Component)

/// Passes a colour on to the widget of its object. Clips can also set the widget's own.
class UIColorAnimation final : public SceneComponent {
    void Step() override {
        Widget* widget = std::exchange(m_shown, color) == color ? nullptr : Owner()->Get<Widget>();
        if (widget) widget->color = color;
    }

    Color color, m_shown;
    FIELDS(color)
};
COMPONENT(UIColorAnimation, Component)

/// Passes on how far a picture is filled: its object's, or the first one below.
class UIFilledSpriteFillAmountAnimation final : public SceneComponent {
    void Wake() override { m_filledSprite = Owner()->GetBelow<Sprite>(Among::All); }
    void Step() override {
        if (m_filledSprite && std::exchange(m_shown, fillAmount) != fillAmount) m_filledSprite->fillAmount = fillAmount;
    }

    float       fillAmount = 1, m_shown = 1;
    Ref<Sprite> m_filledSprite;
    FIELDS(fillAmount)
};
COMPONENT(UIFilledSpriteFillAmountAnimation, Component)

/// Plays sounds a moment after its panel has appeared: all of them, or one by chance.
class PanelActiveAudio final : public SceneComponent {
    void OnEnabled() override {
        Cancel<&PanelActiveAudio::Play>();
        CallLater<&PanelActiveAudio::Play>(playDelayTime);
    }
    void OnDisabled() override {
        Cancel<&PanelActiveAudio::Play>();
        if (!isDisableStop) return;
        for (const AudioManager::Clip& clip : activeAudioClips) AudioManager::Instance()->StopAudioClip(clip);
    }
    void Play() {
        const int count = static_cast<int>(activeAudioClips.size()), chosen = Random::Range(0, count);
        for (int i = 0; i < count; ++i)
            if (!isRandom || i == chosen)
                AudioManager::Instance()->PlayAudioClip(activeAudioClips[static_cast<size_t>(i)], eAudioType);
    }

    AudioType                       eAudioType = AudioType::Effect;
    std::vector<AudioManager::Clip> activeAudioClips;
    float                           playDelayTime = 0;
    bool                            isRandom = false, isDisableStop = false;
    FIELDS(eAudioType, activeAudioClips, playDelayTime, isRandom, isDisableStop)
};
COMPONENT(PanelActiveAudio, Component)

/// Whatever is pressed is heard, and so is a popup that comes up.
class ScreenAudio final : public SceneComponent {
    void Wake() override {
        Touches::clicked += Bind<&ScreenAudio::OnClick>(this);
        UIPopupPanelManager::popupShown += Bind<&ScreenAudio::OnPopup>(this);
    }
    void OnClick(Widget* widget) { Play(dynamic_cast<Toggle*>(widget) ? toggleAudioClip : pressAudioClip); }
    void OnPopup() { Play(popupAudioClip); }
    void Play(const AudioManager::Clip& clip) { AudioManager::Instance()->PlayAudioClip(clip, AudioType::Effect); }

    AudioManager::Clip pressAudioClip, toggleAudioClip, popupAudioClip;
    FIELDS(pressAudioClip, toggleAudioClip, popupAudioClip)
};
COMPONENT(ScreenAudio, Component)

/// Covers the screen and uncovers it.
class PanelFadeAni final : public UIPopupPanel {
    void PlayFadeIn() { Play("Fade_In"); }
    void PlayFadeOut() { Play("Fade_Out"); }
    void Play(std::string_view clip) {
        In();
        if (ClipPlayer* player = AnimationObject()) player->Play(clip);
    }
    OPERATIONS(PlayFadeIn, PlayFadeOut)
};
COMPONENT(PanelFadeAni, UIPopupPanel)

}  // namespace bowling
