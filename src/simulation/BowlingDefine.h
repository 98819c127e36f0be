// The numbers of the bowling game that several classes share.
#pragma once

namespace bowling::BowlingDefine {

constexpr float defaultBallScale        = 1;
constexpr float sizeupBallScale         = 1.5f;
constexpr float defaultJackpotKingScale = 1.5f;
constexpr float sizeupJackpotKingScale  = 2.5f;
constexpr float ballMinimumSpeed        = 1.5f;  ///< a ball that rolls slower down the lane has ended its part

}  // namespace bowling::BowlingDefine
