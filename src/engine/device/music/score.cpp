// From letters to notes: passages are read first, then played with the parts that a score gives them.
#include "engine/device/music/score.h"

#include <fnmatch.h>

#include <array>
#include <cmath>
#include <filesystem>
#include <map>
#include <sstream>

#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"

namespace {
// Turns the text of a score into notes timed in seconds, and finds finished scores by name. A
// reader goes through the rows in order: passages are stored with their chords and lines in beats,
// then "play" rows set a passage on the timeline and the rows below them give its lines or figures
// to instruments. A passage's chords must stand above its lines, whose length is checked against
// them, and a passage above the row that plays it. The scores of the music folder are read once
// and kept for the rest of the run.
struct Written {
  float start = 0, length = 0;   // in beats
  int key = 0;                   // in half tones; 60 is middle C
};
struct Chord {
  float start = 0, length = 0;
  int root = 0, bass = 0;   // 0 is C
  List<int> tones;          // half tones above the root
};
struct Passage {
  float beats = 0;
  List<Chord> chords;
  std::map<std::string, List<Written>> lines;
};

constexpr int kSteps[] = {9, 11, 0, 2, 4, 5, 7};   // A to G

// "Bb", "F#m7/C#": takes the letter and its sign away.
int TakeRoot(std::string_view& text) {
  if (text.empty() || text[0] < 'A' || text[0] > 'G') throw GameError("a chord needs a letter from A to G");
  int root = kSteps[text[0] - 'A'];
  text.remove_prefix(1);
  if (text.starts_with('#')) {
    ++root;
    text.remove_prefix(1);
  } else if (text.starts_with('b')) {
    --root;
    text.remove_prefix(1);
  }
  // Keeps the root within 0 to 11: "Cb" is -1 and becomes 11, "B#" is 12 and becomes 0.
  return (root + 12) % 12;
}

Chord ReadChord(std::string_view text) {
  // The order of the tones counts: Voices takes the second one for the chord's third, and figures
  // find the fifth in third place. That is why "5" names its fifth twice: it fills both places.
  static const std::map<std::string_view, List<int>> kinds{
      {"", {0, 4, 7}},         {"m", {0, 3, 7}},     {"7", {0, 4, 7, 10}},    {"m7", {0, 3, 7, 10}},
      {"maj7", {0, 4, 7, 11}}, {"sus4", {0, 5, 7}},  {"sus2", {0, 2, 7}},     {"6", {0, 4, 7, 9}},
      {"dim", {0, 3, 6}},      {"m6", {0, 3, 7, 9}}, {"m7b5", {0, 3, 6, 10}}, {"add9", {0, 4, 7, 2}},
      {"5", {0, 7, 7}}};
  Chord chord;
  chord.root = chord.bass = TakeRoot(text);
  const std::size_t slash = text.find('/');
  // Of "F#m7/C#" the root has been taken, so "m7" is looked up here, and C# becomes the bass, 1,
  // below.
  const auto kind = kinds.find(text.substr(0, slash));
  if (kind == kinds.end()) throw GameError("an unknown chord: " + std::string(text));
  chord.tones = kind->second;
  if (slash != text.npos) {
    text.remove_prefix(slash + 1);
    chord.bass = TakeRoot(text);
  }
  return chord;
}

// The scale of "D" or "Bm", from its first step on, and the signs that its key gives to the letters A to G.
struct Key {
  explicit Key(std::string_view name = "C") {
    tonic = TakeRoot(name);
    isMinor = name == "m";
    // A minor key shares its notes with the major key three half tones higher: "Bm" is 11 + 3 =
    // 14, so 2, which is D.
    const int major = (tonic + (isMinor ? 3 : 0)) % 12;
    for (int letter = 0; letter < 7; ++letter)
      for (const int sign : {0, -1, 1})
        if (Contains(major, kSteps[letter] + sign)) {
          signs[letter] = sign;
          if (sign == 0 || major != 6) break;   // six sharps rather than six flats
        }
  }
  // A bit for each half tone that a major scale has
  static bool Contains(int major, int tone) { return 0b101010110101 >> ((tone - major + 24) % 12) & 1; }
  // Starts again after seven steps without adding an octave; that is left to the caller.
  int Step(int number) const {   // half tones above the tonic
    static constexpr int major[] = {0, 2, 4, 5, 7, 9, 11}, minor[] = {0, 2, 3, 5, 7, 8, 10};
    return (isMinor ? minor : major)[number % 7];
  }
  int tonic = 0, signs[7] = {};
  bool isMinor = false;
};

// "D2 F A | d3 z": capitals from middle C up, small letters above them, "," and "'" an octave lower and higher, "^" and
// "_" sharp and flat, "=" natural, "z" silence. A number counts quavers.
class LineReader {
 public:
  // Holds on to the text and the key without copying them, so both must outlive the reader.
  LineReader(std::string_view text, const Key& key, float beatsOfBar) : mText(text), mKey(key), mBar(beatsOfBar) {}
  List<Written> Read(float beats) {
    while (SkipBlanks(), !mText.empty()) mText[0] == '|' ? EndBar() : ReadNote();
    // Lengths are sums of fractions, hence the tolerance. This also checks a last bar that is
    // written without its stroke.
    if (std::abs(mAt - beats) > 0.01f)
      throw GameError("the line has " + std::to_string(mAt) + " beats, its chords differ");
    return std::move(mNotes);
  }

 private:
  void SkipBlanks() { mText = Trim(mText); }
  bool Take(char letter) {
    if (!mText.starts_with(letter)) return false;
    mText.remove_prefix(1);
    return true;
  }
  void EndBar() {
    mText.remove_prefix(1);
    ++mBars;
    // Compares the sum since the line's start: with 4 beats to a bar, the second stroke must come
    // at beat 8. The message gives the beats within the bar.
    if (std::abs(mAt - mBar * float(mBars)) > 0.01f)
      throw GameError("bar " + std::to_string(mBars) + " ends at beat " +
                      std::to_string(mAt - mBar * float(mBars - 1)));
  }
  void ReadNote() {
    std::optional<int> sign;
    if (Take('^'))
      sign = 1;
    else if (Take('_'))
      sign = -1;
    else if (Take('='))
      sign = 0;
    const char letter = mText[0], capital = char(std::toupper(letter));
    mText.remove_prefix(1);
    if (letter != 'z' && (capital < 'A' || capital > 'G')) throw GameError(std::string("no note: ") + letter);
    int key = 0;
    // A written sign replaces the key's own and isn't added to it: "^c" is 72 + 0 + 1 = 73, and
    // "=F" is 60 + 5 = 65 in any key.
    if (letter != 'z')
      key = (letter == capital ? 60 : 72) + kSteps[capital - 'A'] + sign.value_or(mKey.signs[capital - 'A']);
    while (Take('\'')) key += 12;
    while (Take(',')) key -= 12;
    // From quavers to beats: "D3" lasts 1.5 beats, "D/" a quarter of one, "D3/4" 0.375.
    const float length = ReadLength() / 2;
    // Silence leaves no note but still moves the time on.
    if (letter != 'z') mNotes.push_back({mAt, length, key});
    mAt += length;
  }
  float ReadNumber(float otherwise) {
    int number = 0;
    while (!mText.empty() && std::isdigit(mText[0])) {
      number = number * 10 + mText[0] - '0';
      mText.remove_prefix(1);
    }
    // Zero counts as no number, so ReadLength can't divide by it: "D/0" is read like "D/".
    return number ? float(number) : otherwise;
  }
  float ReadLength() {
    const float length = ReadNumber(1);
    return Take('/') ? length / ReadNumber(2) : length;
  }

  std::string_view mText;
  const Key& mKey;
  float mBar, mAt = 0;
  int mBars = 0;
  List<Written> mNotes;
};

// The inner voices: each chord lies as near to the one before as it can, and no two voices walk in fifths or octaves.
class Voices {
 public:
  explicit Voices(int low) : mLow(low) {}
  // Tries all 12 * 7 * 7 = 588 ways to lay three rising keys with gaps of 3 to 9 half tones, the
  // lowest within an octave from mLow. Of equally good ones the first stays, so the same chords
  // give the same voices.
  const std::array<int, 3>& Next(const Chord& chord) {
    std::array<int, 3> best{};
    float least = 1e9f;
    for (int first = mLow; first < mLow + 12; ++first)
      for (int second = first + 3; second < first + 10; ++second)
        for (int third = second + 3; third < second + 10; ++third) {
          const std::array<int, 3> tried{first, second, third};
          const float cost = Cost(tried, chord);
          if (cost < least) {
            least = cost;
            best = tried;
          }
        }
    // Cost compares with the chord before, so the memory may change only after the search.
    mBass = chord.bass;
    mIsFirst = false;
    return mLast = best;
  }

 private:
  // The lower the better. For C with mLow at 55, the keys 60, 64 and 67 set the bits 0, 1 and 2,
  // and the middle one lies right on 55 + 9, so as a first chord they cost 0.
  float Cost(const std::array<int, 3>& keys, const Chord& chord) const {
    unsigned heard = 0;
    for (const int key : keys) {
      const auto tone = std::find(chord.tones.begin(), chord.tones.end(), (key - chord.root + 120) % 12);
      // As much as Next starts with, and so not less: a key outside the chord can't win.
      if (tone == chord.tones.end()) return 1e9f;
      heard |= 1u << (tone - chord.tones.begin());
    }
    float cost = heard & 2 ? 0 : 60;   // the third makes the chord
    // Three voices can't hold four tones. C7 as C, E and Bb pays nothing here, while leaving out
    // the Bb costs 20.
    if (std::popcount(heard) < 3) cost += 25;
    if (chord.tones.size() > 3 && !(heard & 8)) cost += 20;
    cost += std::abs(float(keys[1]) - float(mLow + 9)) * 0.4f;   // stays where the instrument sounds best
    if (mIsFirst) return cost;
    // One point for each half tone that a voice moves, so that parallels, at 100, are taken only
    // when the other ways are dearer.
    for (int i = 0; i < 3; ++i) cost += float(std::abs(keys[i] - mLast[i]));
    for (int i = 0; i < 3; ++i)
      for (int j = i + 1; j < 3; ++j) cost += WalkTogether(mLast[i], keys[i], mLast[j], keys[j]) ? 100 : 0;
    // The bass is a tone from 0 to 11 and the voices are whole keys; WalkTogether looks at
    // neither's octave.
    for (int i = 0; i < 3; ++i) cost += WalkTogether(mBass, chord.bass, mLast[i], keys[i]) ? 30 : 0;
    return cost;
  }
  // 48 to 50 against 55 to 57 is a fifth before and after, so it counts; a voice that stays on its
  // tone doesn't. The distance is taken upwards from the first voice, so the lower one has to be
  // passed first.
  static bool WalkTogether(int from, int to, int otherFrom, int otherTo) {
    const int before = (otherFrom - from + 120) % 12, after = (otherTo - to + 120) % 12;
    return from % 12 != to % 12 && before == after && (after == 7 || after == 0);
  }

  int mLow, mBass = 0;
  bool mIsFirst = true;
  std::array<int, 3> mLast{};
};

float ForceOf(const std::string& name) {
  static const std::map<std::string, float> forces{{"pp", 0.25f}, {"p", 0.38f}, {"mp", 0.5f},
                                                   {"mf", 0.64f}, {"f", 0.8f},  {"ff", 1.f}};
  const auto force = forces.find(name);
  if (force == forces.end()) throw GameError("no loudness: " + name);
  return force->second;
}

// Good for one text: Read moves the finished score out.
class Reader {
 public:
  Score Read(std::string_view text) {
    int line = 0;
    for (const std::string& row : Split(text, "\n")) {
      ++line;
      try {
        if (!row.starts_with('#')) ReadRow(row);
      } catch (const std::exception& fault) {
        throw GameError("line " + std::to_string(line) + ": " + fault.what());
      }
    }
    mScore.seconds = mNow * mSecondsOfBeat;
    // Parts are written one after the other, so their notes begin again at the passage's start.
    // Notes that start together keep the order of their rows.
    std::stable_sort(mScore.notes.begin(), mScore.notes.end(), [](auto& a, auto& b) { return a.start < b.start; });
    return std::move(mScore);
  }

 private:
  // The order of the tests matters. The words for settings come first and can't name a line or an
  // instrument. After "play" any other word is an instrument, or "+"; in a passage it is a line's
  // name, and before the first passage it is a mistake.
  void ReadRow(const std::string& row) {
    std::istringstream words(row);
    std::string first, rest;
    if (!(words >> first)) return;
    std::getline(words >> std::ws, rest);
    if (first == "title")
      mScore.title = rest;
    else if (first == "names" || first == "fierce")
      return;   // FindScore reads them
    else if (first == "tempo")
      mSecondsOfBeat = 60 / ParseStrict<float>(rest);
    else if (first == "beats")
      mBar = ParseStrict<float>(rest);
    else if (first == "key")
      mKey = Key(rest);
    else if (first == "volume")
      mScore.volume = ParseStrict<float>(rest);
    else if (first == "passage") {
      // A map doesn't move its values, so the pointer holds when more passages are added. A name
      // used before goes on with the same passage.
      mPassage = &mPassages[rest];
      mIsPlaying = false;
    } else if (first == "play")
      Begin(rest);
    else if (mIsPlaying)
      ReadPart(first, rest);
    else if (!mPassage)
      throw GameError("what is " + first + "?");
    else if (first == "chords")
      ReadChords(rest);
    else
      mPassage->lines[first] = LineReader(rest, mKey, mBar).Read(mPassage->beats);
  }

  // The chords of a bar share it evenly: "C G" in 4 beats gives C from 0 to 2 and G from 2 to 4. A
  // further row of chords is added behind, and the passage grows with it.
  void ReadChords(const std::string& text) {
    for (const std::string& bar : Split(text, "|")) {
      List<Chord> chords;
      std::istringstream words(bar);
      for (std::string word; words >> word;) chords.push_back(ReadChord(word));
      for (Chord& chord : chords) {
        chord.start = mPassage->beats;
        chord.length = mBar / float(chords.size());
        mPassage->beats += chord.length;
        mPassage->chords.push_back(chord);
      }
    }
  }

  void Begin(const std::string& name) {
    if (!mPassages.contains(name)) throw GameError("there is no passage " + name);
    mPassage = &mPassages[name];
    mIsPlaying = true;
    // The time moves on by the whole passage at once, while the parts that follow all count from
    // mStart and so sound together. Two passages of 16 beats start at 0 and 16.
    mStart = mNow;
    mNow += mPassage->beats;
  }

  // "horn mp tune", "strings pp<mf [c - - -]", "+ snare f [x . x x]", "flute p tune+1": an octave higher
  void ReadPart(std::string name, std::string rest) {
    std::istringstream words(rest);
    const bool isFierce = name == "+";
    if (isFierce) words >> name;
    std::string force, what;
    words >> force;
    std::getline(words >> std::ws, what);
    // "pp<mf" goes from 0.25 to 0.64 over the passage; a single word is both first and last, so
    // the loudness stays level.
    const List<std::string> forces = Split(force, "<");
    mFrom = ForceOf(forces[0]);
    mTo = ForceOf(forces[forces.size() - 1]);
    mPart = PartOf(name, isFierce);
    what[0] == '[' ? PlayFigure(what) : PlayLine(what);
  }
  // An instrument has one part for its plain rows and another for its "+" rows. Later passages
  // find the same part again, and with it the voices it ended on.
  int PartOf(const std::string& name, bool isFierce) {
    const Instrument* instrument = FindInstrument(name);
    if (!instrument) throw GameError("there is no instrument " + name);
    for (std::size_t i = 0; i < mScore.parts.size(); ++i)
      if (mScore.parts[i].instrument == instrument && mScore.parts[i].isFierce == isFierce) return int(i);
    mScore.parts.push_back({instrument, isFierce});
    return int(mScore.parts.size()) - 1;
  }

  void PlayLine(const std::string& what) {
    // "tune+1" is the line "tune", raised by 12 half tones; a line with "+" or "-" in its own name
    // couldn't be found.
    const std::size_t sign = what.find_first_of("+-");
    const auto line = mPassage->lines.find(what.substr(0, sign));
    if (line == mPassage->lines.end()) throw GameError("the passage has no " + what);
    const int octaves = sign == what.npos ? 0 : ParseStrict<int>(what.substr(sign));
    // The last 3 hundredths of a note's length are left silent, which parts it from the next.
    for (const Written& note : line->second) Add(note.start, note.length * 0.97f, note.key + 12 * octaves, 1);
  }

  // A bar's figure, again and again: [1 5 8 5], numbers as steps above the chord's root, "b" its bass, "c" the inner
  // voices, "x" and "X" strokes of a drum, "-" holds on, "." is silence. Several figures take turns.
  void PlayFigure(const std::string& text) {
    List<List<std::string>> figures;
    for (const std::string& bar : Split(text, "[")) {
      List<std::string> marks;
      std::istringstream words(bar.substr(0, bar.find(']')));
      for (std::string mark; words >> mark;) marks.push_back(mark);
      if (!marks.empty()) figures.push_back(marks);
    }
    if (figures.empty()) throw GameError("an empty figure");
    // The next part may lie elsewhere, so the keys found for the last one mustn't serve again,
    // even for the same chord.
    mVoiced = nullptr;
    // With two figures, bars 0 and 2 get the first one, bars 1 and 3 the second.
    for (int bar = 0; float(bar) * mBar < mPassage->beats; ++bar)
      PlayBar(figures[std::size_t(bar) % figures.size()], float(bar) * mBar);
  }
  // The marks divide the bar evenly. In 4 beats, [c - - -] is one mark of 4 beats, and [x . x x]
  // strokes at 0, 2 and 3. A "-" that opens a bar has nothing to hold and is passed over.
  void PlayBar(const List<std::string>& marks, float start) {
    const float length = mBar / float(marks.size());
    for (std::size_t i = 0; i < marks.size(); ++i) {
      if (marks[i] == "-" || marks[i] == ".") continue;
      std::size_t end = i + 1;
      while (end < marks.size() && marks[end] == "-") ++end;
      PlayMark(marks[i], start + float(i) * length, float(end - i) * length);
    }
  }
  // What is held goes on into the bar's next chord, in its voices.
  void PlayMark(const std::string& mark, float start, float length) {
    for (const Chord& chord : mPassage->chords) {
      // The part of the mark that falls under this chord: one held for 4 beats over two chords of
      // 2 beats becomes two sets of notes, 0 to 2 and 2 to 4.
      const float from = std::max(start, chord.start), to = std::min(start + length, chord.start + chord.length);
      // Neighbours that touch, or overlap by mere rounding, don't count.
      if (to - from < 0.01f) continue;
      // A drum has no chord to follow: it returns at the first one that fits, so the stroke isn't
      // repeated for the next.
      if (mark == "x" || mark == "X") return Add(start, length, Now().pitch, mark == "X" ? 1.f : 0.6f);
      if (mark == "c")
        for (const int key : Voiced(chord)) Add(from, to - from, key, 1);
      else
        Add(from, to - from, mark == "b" ? Above(chord.bass) : Step(chord, ParseStrict<int>(mark) - 1), 1);
    }
  }
  const std::array<int, 3>& Voiced(const Chord& chord) {
    // Next remembers what it chose, so it is asked once for a chord: in [c c c c] over one chord,
    // the later marks get the same keys.
    if (mVoiced != &chord) {
      // The voices are made when a part first needs them; afterwards try_emplace finds those that
      // are there.
      mKeys = mVoices.try_emplace(mPart, Now().low).first->second.Next(chord);
      mVoiced = &chord;
    }
    return mKeys;
  }
  // The lowest key from low upwards with that tone: with low at 50, C is 50 + (0 - 2 + 12) % 12 =
  // 60.
  int Above(int tone) const { return Now().low + (tone - Now().low % 12 + 12) % 12; }
  int Step(const Chord& chord, int number) const {   // 0 is the root
    const int root = Above(chord.root) + 12 * (number / 7), step = number % 7;
    // Marks 1, 3, 5 and 7 arrive as 0, 2, 4 and 6 and take the chord's own tones; 8 arrives as 7,
    // the root an octave up. A chord of three tones has no seventh, so that comes from the scale.
    if (step % 2 == 0 && std::size_t(step / 2) < chord.tones.size()) return root + chord.tones[step / 2];
    // Finds the scale's step at the chord's root, or the next above it. In C over a G chord that
    // is step 4, so mark 2 gives 9 - 7 = 2 half tones above G, and mark 7 gives (5 - 7 + 12) % 12
    // = 10.
    int first = 0;   // else a note of the scale
    while (first < 6 && mKey.Step(first) < (chord.root - mKey.tonic + 12) % 12) ++first;
    return root + (mKey.Step(first + step) - mKey.Step(first) + 12) % 12;
  }

  const Instrument& Now() const { return *mScore.parts[mPart].instrument; }

  // The beat counts from the passage's start; share is the stroke's part of the loudness.
  void Add(float beat, float length, int key, float share) {
    const float beats = mPassage->beats;
    const auto force = [&](float at) {   // four bars are one breath
      // Swells from 0.94 to 1.04 in the middle of four bars, and back.
      const float breath = 0.94f + 0.1f * std::sin(3.14159f * std::fmod(at, 4 * mBar) / (4 * mBar));
      // Held at 1, so that a note that ends past the passage doesn't go beyond mTo.
      return (mFrom + (mTo - mFrom) * std::min(at / beats, 1.f)) * share * breath;
    };
    // What starts on a bar's first beat is a little louder.
    const float accent = std::fmod(beat, mBar) < 0.01f ? 1.08f : 1;
    // Up to 11 milliseconds, taken from the count of notes and not from chance: 0, 7.7 and 3.3 for
    // the first three. A score so comes out the same at each reading.
    const float late = float(mScore.notes.size() * 7 % 11) * 0.0011f;   // hands are no clockwork
    mScore.notes.push_back({(mStart + beat) * mSecondsOfBeat + late, length * mSecondsOfBeat, key, force(beat) * accent,
                            force(beat + length) * accent, mPart});
  }

  Score mScore;
  Key mKey;
  // A tempo of 100 and four beats to a bar, until the score says otherwise.
  float mSecondsOfBeat = 0.6f, mBar = 4;
  std::map<std::string, Passage> mPassages;
  Passage* mPassage = nullptr;
  bool mIsPlaying = false;
  float mNow = 0, mStart = 0;   // in beats
  float mFrom = 0.5f, mTo = 0.5f;
  int mPart = 0;
  std::map<int, Voices> mVoices;   // of each part; they remember how the passage before ended
  const Chord* mVoiced = nullptr;
  std::array<int, 3> mKeys{};
};
}

bool Score::HasFierceParts() const {
  return std::any_of(parts.begin(), parts.end(), [](const ScorePart& part) { return part.isFierce; });
}

Score ReadScore(std::string_view text) { return Reader().Read(text); }

namespace {
struct Shelf {   // a score, under the names that scenes and rules ask for
  List<std::string> names;
  Score score;
};
}

// The word is passed with its blank, so that a longer word with the same beginning doesn't fit.
static List<std::string> NamesOf(const std::string& text, std::string_view word) {
  List<std::string> names;
  for (const std::string& line : Split(text, "\n"))
    if (line.starts_with(word))
      for (const std::string& name : Split(Trim(std::string_view(line).substr(word.size())), " "))
        names.push_back(name);
  return names;
}

static List<Shelf> ReadScores() {
  List<Shelf> shelves;
  std::error_code missing;
  // With an error code, a missing folder gives no scores instead of an exception.
  for (const auto& file : std::filesystem::directory_iterator(AssetFile("music"), missing))
    if (file.path().extension() == ".score")
      Guard(file.path().filename().c_str(), [&] {
        const std::string text = ReadFile(file.path()).value_or("");
        Shelf shelf{NamesOf(text, "names "), ReadScore(text)};
        // The file's own name works too: "harbour.score" is found as "harbour".
        shelf.names.push_back(file.path().stem());
        // A copy, since the shelf is used again below for the fierce names.
        shelves.push_back(shelf);
        shelf.names = NamesOf(text, "fierce ");   // these begin in the thick of it
        // In this second score no part is marked, so HasFierceParts is false for it.
        for (ScorePart& part : shelf.score.parts) part.isFierce = false;
        if (!shelf.names.empty()) shelves.push_back(std::move(shelf));
      });
  return shelves;
}

// The first shelf with a fitting pattern wins, and none gives null. The list doesn't change after
// the first call, so the pointers stay good.
const Score* FindScore(std::string_view name) {
  static const auto& shelves = *new List<Shelf>(ReadScores());   // music may be made until the very end
  for (const Shelf& shelf : shelves)
    for (const std::string& pattern : shelf.names)
      if (fnmatch(pattern.c_str(), std::string(name).c_str(), 0) == 0) return &shelf.score;
  return nullptr;
}
