// What marks the parts of an obstacle set.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Stands at the root of each set.
class HurdleSet final : public SceneComponent {
public:
    /// One of the marked places, each as likely; without any the default place.
    Vec3 GetQuestionBoxPosition() const;
    bool IsQuestionBoxPosition() const;
    /// What is drawn by triangles blocks the ball or lets it through.
    void MeshColliderIsTriggerSetting(bool isTrigger);

private:
    void Wake() override;
};

class HurdleAsset final : public SceneComponent {};
class HurdleJump  final : public SceneComponent {};
/// A question box may stand here.
class QuestionBoxPosition final : public SceneComponent {};

}  // namespace bowling
