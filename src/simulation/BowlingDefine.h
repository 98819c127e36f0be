// The numbers of the bowling game that several classes share. Times are in seconds.
#pragma once

#include "engine/math/Maths.h"

#include <array>

namespace bowling::BowlingDefine {

// ---- the ball

constexpr float ballMinimumSpeed       = 1.5f;  ///< a ball that rolls slower down the lane has ended its part
constexpr float ballCrawlingSpeed      = 5;     ///< so slowly a ball that has met no pin may roll for a second
constexpr float powerupBallMass        = 2;
constexpr float defaultBallScale       = 1;
constexpr float sizeupBallScale        = 1.5f;
constexpr float sizeupJackpotKingScale = 2.5f;
constexpr float tiltForce              = 10;
constexpr float disableMinusHurdleTime = 50;

// ---- frames and throws

constexpr int   maxFrame                       = 10;
constexpr int   throwCount                     = 2;     ///< of an ordinary frame
constexpr int   maxRoundThrowCount             = 3;     ///< of a last frame with a strike or spare
constexpr int   QuickfireThrowCount            = 1;     ///< of a frame
constexpr int   SagaThrowCount                 = 1;     ///< of a frame
constexpr float nextRoundTimeDelay             = 2.2f;  ///< from the end of the ball's part to the count
constexpr float nextRoundTimeDelayForQuickFire = 0.5f;  ///< longer than the throw itself its recording lasts

// ---- paths on the wire

inline int      defaultPinCount                 = 10;  ///< pins in a path sample; 100 on stages with so many
constexpr int   networkUpdateRate               = 5;
constexpr float networkUpdateRateRealTime       = 0.2f;  ///< from sample to sample
constexpr float networkUpdateRateJumpRealTime   = 0.1f;  ///< while the ball is in the air
constexpr float networkUpdateStopAndGoCheckTime = 0.3f;  ///< a longer gap between samples is a stop
constexpr float networkViewStartRate            = 1.2f;  ///< a watched throw runs so far behind
constexpr float user_ping_time                  = 2;
constexpr int   good_ping = 100, bad_ping = 600;  ///< milliseconds

// ---- talk

constexpr int   networkChatCount = 36;  ///< "Game_Chat_0" and on
constexpr float defaultChatTime  = 4;
constexpr float notifyChatTime   = 100;
/// What the result screen offers, in this order.
inline constexpr std::array gameresult_chat_msg_numbers{10, 12, 15, 16, 19, 20, 22, 23, 26, 27, 28, 30, 31, 8, 9};

// ---- beginners

constexpr int         tutorialPlayCount                 = 1;
constexpr int         singleplay_tutorial_playcount     = 3;
constexpr float       hurryup_tutorial_start_remaintime = 2;
constexpr const char* hurryup_tutorial_text             = "Game_Chat_29";

// ---- adverts and offers

constexpr int         latestGameCount                       = 5;
constexpr int         admob_fullbanner_startgame_dailycount = 1;
constexpr int         admob_fullbanner_startgame_limitlevel = 3;
constexpr int         admob_fullbanner_startgame_playcount  = 1;
constexpr int         admob_fullbanner_exitgame_count       = 5;
constexpr int         admob_fullbanner_exitgame_limitlevel  = 5;
constexpr int         nonbu_limitlevel = 3, nonbu_limitplaycount = 3;
constexpr int         packageoffer_limitlevel = 5, packageoffer_limitplaycount = 5;
constexpr int         autoslot_playcount                    = 10;
constexpr float       requestOnlineFriendStageInfoDelayTime = 300;
constexpr const char* adfree_productid                      = "com.dravgames.orvento.adfree";

// ---- scenes between the throws

constexpr float        strike_character_unVisibleTime = 2;
constexpr float        ball_unVisibleTime             = 1;
constexpr float        characater_unVisibleTime       = 1.1f;
constexpr float        StrikeandSpareTime             = 2;
constexpr engine::Vec3 default_questionbox_position{0, 0, -15};

}  // namespace bowling::BowlingDefine
