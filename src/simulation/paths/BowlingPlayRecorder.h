// The player's own throws, kept for upload: the server shows them to others as those of automatic players.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Match phases tell it of games, frames and throws; at the end of a game it sends what may be shown again.
class BowlingPlayRecorder : public OVSingleton<BowlingPlayRecorder> {
public:
    // ---- a game
    void PlayGame();
    void PlayFrame(int hurdleid);
    void PlayRound();
    void StopRound(int pinFallCount, const std::vector<bool>& pinStates, bool isGuttrer, bool isUseItem, int itemid, int ballId);
    /// A throw in which the thrower's time ran out is not shown again.
    void TimeOut(int pid);
    void NoSaveData() { m_isNoSaveData = true; }
    void StopGame() { Save(); }

    // ---- samples; times are in seconds since the throw began
    void SendBallPath(float time, const Object& ball);
    void SendPinPath(float time, std::span<Object* const> pins);

    // ---- the compact form of a path, BinaryRoundPath.cpp
    struct Placement {
        Vec3 position, angles;  // degrees
    };
    /// The ball, or as many pins as BowlingDefine::defaultPinCount says.
    struct PathData {
        int                    index = 0;  ///< the physics step, in classic paths
        float                  time  = 0;  ///< else this
        std::vector<Placement> places;
    };
    using Path = std::vector<PathData>;

    static std::string BallPathDataSerialize(const Path& path);
    static std::string PinPathDataSerialize(const Path& path);
    /// None if it is damaged or not of this lane.
    static std::optional<Path> BallPathDataDeserialize(bool isClassic, std::string_view data);
    static std::optional<Path> PinPathDataDeserialize(bool isClassic, std::string_view data);
    /// From the text in which paths travel to what the two above read; none if it is damaged or too long.
    static std::optional<std::string> DecodePath(std::string_view text);

private:
    struct RoundData {
        std::string       ballPath, pinPath;
        int               pinFallCount = 0;
        std::vector<bool> pinState;
        bool              isGutter = false, isUseItem = false, isTimeOut = false, isComplete = false;
        int               itemid = 0, ballId = 0;
        float             roundTime = 0;
    };
    struct FrameData {
        int                    hurdleid = 0;
        std::vector<RoundData> listRoundData;
    };

    float       MakeRoundTime() const;
    static bool IsWorthSaving(const FrameData& frame);
    void        Save();

    std::vector<FrameData> m_frameDatas;
    Path                   m_currentBallPath, m_currentPinPath;
    bool                   m_isPlayRound = false, m_isNoSaveData = false;
};

}  // namespace bowling
