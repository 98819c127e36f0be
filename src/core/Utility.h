// Small conversions that everybody needs: places, texts, dates, and the 16-bit numbers of path samples.
#pragma once

#include "core/SceneComponent.h"
#include "engine/time/DateTime.h"

namespace bowling::Utility {

// ---- scene objects

/// The child keeps its place and size relative to whom it belongs to.
void SetParentSaveChildLocalTranform(Object* parent, Object* child);
/// A copy of the template at the path, at local position `pos` and scale 1; none if there is no such template.
Object* InstantiatePanel(std::string_view path, Object* parent, Vec3 pos);
/// The same from an object that is there; the copy is switched on.
Object* InstantiateGameObject(const Object* prefab, Object* parent, Vec3 vtPos);

// ---- texts

std::string ToHexString(int intValue);
std::string ToHexString(unsigned uintValue);
std::string DeleteHexPrefix(std::string hexString);
/// 0 for what is no hexadecimal number.
int      ToInt(std::string_view hexString);
unsigned ToUInt(std::string_view hexString);
/// A link that begins a letter.
std::string MailLink(std::string_view to, std::string_view subject, std::string_view body = {});
/// What a player is called: by his number if he has no name, or one in letters that no font has.
std::string ShownName(const std::string& name, const std::string& gameID);

// ---- dates

DateTime ToDateTime(double unixTimeStamp);
DateTime ToDateTime(int64_t unixTimeStamp);
/// Seconds since 1970; a time without a zone counts as local.
int ToUtcTime(DateTime time);
int CurrentUtcTime();
/// The number of the local calendar day: what happens once a day compares it.
int DayCount();
/// Has it been so long since then? What lies ahead was kept while the device's clock was: nobody waits for that.
bool HasPassed(DateTime since, TimeSpan wait);
/// Between two date-times in the form in which preferences keep them.
TimeSpan DeltaTime(int64_t lFirstTime, int64_t lSecondTime);

// ---- path samples: positions and times in hundredths, angles in whole degrees, cut off towards zero

int16_t         FloatToShort(float f);
int16_t         FloatToShotNoPoint(float f);
constexpr float ShortToFloat(int16_t s) { return static_cast<float>(s) / 100; }
constexpr float ShortToFloatNoPoint(int16_t s) { return s; }
/// Nearer than a hundredth of a unit.
constexpr bool V3Equal(Vec3 a, Vec3 b) { return (a - b).LengthSquared() < 0.0001f; }

/// What a server says of money, kept to what sums can hold.
constexpr int64_t Measured(int64_t money) { return std::clamp<int64_t>(money, 0, 1'000'000'000'000'000); }

}  // namespace bowling::Utility
