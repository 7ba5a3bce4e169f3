/*
 * Turns lines of text into WAV data in two stages. Reading only sorts the lines by name and parses
 * instruments, so a sound may use an instrument that is defined after it. Synthesis looks up the
 * sound, checks its settings and plays its notes into a Synth: clips give times in seconds, while
 * music counts eighth notes over a series of chords. Names without a line of their own fall back
 * to the first family whose pattern matches. Mistakes are reported through the line that contains
 * them, and the code after such a report relies on not being reached.
 */
#include "pipeline/packer/sounds/SoundSource.hpp"

#include <algorithm>
#include <cmath>
#include <optional>
#include <set>

#include "engine/base/EnumNames.hpp"

namespace talvora::pipeline {

namespace {

// Converts a note such as "C#4" into its frequency in hertz. The text can also be a number in hertz.
float readPitch(const Outline& line, const std::string& text) {
  // The position of a letter is its number of semitones above C, and the spaces stand for the
  // black keys: D is 2, F is 5, A is 9.
  constexpr std::string_view Letters = "C D EF G A B";
  const std::size_t step = Letters.find(text.front());
  if (step == std::string_view::npos || text.front() == ' ')
    return line.number(std::size_t(std::ranges::find(line.words, text) - line.words.begin()));
  int semitone = int(step);
  std::size_t at = 1;
  if (at < text.size() && (text[at] == '#' || text[at] == 'b')) semitone += text[at++] == '#' ? 1 : -1;
  // Exactly one digit from 0 to 8 must follow the letter and its optional sign, so "C", "C10" and
  // "C4x" all fail.
  if (at + 1 != text.size() || text[at] < '0' || text[at] > '8') line.fail("\"" + text + "\" isn't a note such as F#4");
  // A4 is the reference at 440 Hz, and 12 semitones double the frequency. C#4 gives 1 - 9 = -8
  // semitones, about 277 Hz.
  return 440 * std::exp2(float(semitone - 9 + (text[at] - '4') * 12) / 12);
}

// A chord such as "F#m". `root` is in semitones above C.
struct Chord {
  int root = 0;
  bool minor = false;
  // Steps other than 3, 5 and 8 play the root. The third of Am in octave 4 is 9 + 3 - 9 = 3
  // semitones above A4, about 523 Hz, which is a C.
  float pitch(char step, int octave) const {
    const int third = minor ? 3 : 4;
    const int above = step == '3' ? third : step == '5' ? 7 : step == '8' ? 12 : 0;
    return 440 * std::exp2(float(root + above - 9 + (octave - 4) * 12) / 12);
  }
};

Chord readChord(const Outline& line, const std::string& text) {
  constexpr std::string_view Letters = "C D EF G A B";
  const std::size_t step = Letters.find(text.front());
  if (step == std::string_view::npos) line.fail("\"" + text + "\" isn't a chord such as Am");
  Chord chord{int(step), text.ends_with('m')};
  if (text.find('#') != std::string::npos) ++chord.root;
  if (text.find('b', 1) != std::string::npos) --chord.root;
  return chord;
}

// Returns the number after the first word that equals `name`, or nothing if there is none. `from`
// skips the leading words, which could otherwise be mistaken for a setting.
std::optional<float> findSetting(const Outline& line, const std::string& name, std::size_t from) {
  for (std::size_t i = from; i + 1 < line.words.size(); ++i) {
    if (line.words[i] == name) return line.number(i + 1);
  }
  return std::nullopt;
}

float readLevel(const Outline& line) { return findSetting(line, "level", 2).value_or(100) / 100; }

// Expects pairs of name and number. Without this check, findSetting would overlook a misspelt name
// and the default would apply unnoticed. The numbers are read only to have them checked.
void checkSettings(const Outline& line, std::size_t from, const std::set<std::string>& names) {
  for (std::size_t i = from; i < line.words.size(); i += 2) {
    if (!names.contains(line.words[i])) line.fail("\"" + line.key() + "\" has no \"" + line.words[i] + "\"");
    line.number(i + 1);
  }
}

bool matchesPattern(std::string_view pattern, std::string_view name) {
  const std::size_t star = pattern.find('*');
  if (star == std::string_view::npos) return pattern == name;
  if (!name.starts_with(pattern.substr(0, star))) return false;
  const std::string_view rest = pattern.substr(star + 1);
  // Tries every length for the star, including none, and leaves further stars to the recursion.
  // "EffectMonster*_Attack" matches "EffectMonsterBat_Attack" at i = 16, where the rest is
  // "_Attack".
  for (std::size_t i = star; i <= name.size(); ++i) {
    if (matchesPattern(rest, name.substr(i))) return true;
  }
  return false;
}

Instrument readInstrument(const Outline& line) {
  Instrument made;
  for (std::size_t i = 2; i < line.words.size(); i += 2) {
    const std::string& name = line.words[i];
    if (name == "wave") {
      const auto wave = enumFromName<Instrument::Wave>(line.word(i + 1));
      if (!wave) line.fail("there is no wave \"" + line.word(i + 1) + "\"");
      made.wave = *wave;
      continue;
    }
    // The pointers lead into `made`, so writing through one sets the field. Fields that the line
    // doesn't mention keep their defaults.
    const std::map<std::string, float*> fields{
        {"attack", &made.attack},     {"decay", &made.decay},         {"sustain", &made.sustain},
        {"overtone", &made.overtone}, {"ratio", &made.overtoneRatio}, {"vibrato", &made.vibrato},
        {"rate", &made.vibratoRate},  {"growl", &made.growl},         {"growlrate", &made.growlRate},
        {"bright", &made.brightness},
    };
    const auto field = fields.find(name);
    if (field == fields.end()) line.fail("an instrument has no \"" + name + "\"");
    *field->second = line.number(i + 1);
  }
  return made;
}

// A piece of music while it is being created. Positions and lengths are in eighth notes.
struct Piece {
  std::vector<Chord> chords;  // one for each bar
  float eighth;               // duration of an eighth note in seconds
  // Members are initialised in the order of declaration, so this must follow `chords`, and `synth`
  // must follow both `eighth` and this. Four chords at 0.3 seconds per eighth give 32 eighths and
  // 9.6 seconds.
  std::size_t length = chords.size() * 8;
  Synth synth{eighth * float(length)};

  // Shortens the note by 5% to separate it from the next one. Start and end pitch are equal, so it
  // doesn't slide.
  void play(const Instrument& sound, float volume, std::size_t place, std::size_t held, float pitch) {
    synth.play(sound, {eighth * float(place), eighth * float(held) * 0.95f, pitch, pitch, volume});
  }
};

// Each word except "|" takes up one eighth, whether it is a note, a rest or a continuation. In "E5
// . G5 - C6 . . .", G5 starts at place 2 and lasts 2 eighths, and the line fills one bar. Only
// dashes directly after a note lengthen it, so a "|" or the end of the line ends it.
void playMelody(Piece& piece, const Outline& track, const Instrument& sound, float volume) {
  std::size_t place = 0;
  for (const Outline& bars : track.children) {
    for (std::size_t i = 0; i < bars.words.size(); ++i) {
      const std::string& word = bars.words[i];
      if (word == "|") continue;
      if (word != "." && word != "-") {
        std::size_t held = 1;
        while (i + held < bars.words.size() && bars.words[i + held] == "-") ++held;
        piece.play(sound, volume, place, held, readPitch(bars, word));
      }
      ++place;
    }
  }
  // The melody must fill the piece exactly, so rests at the end have to be written out as dots.
  if (place != piece.length)
    track.fail("the melody has " + std::to_string(place) + " eighths, the chords " + std::to_string(piece.length));
}

// Repeats a pattern of chord steps for the whole piece.
void playPattern(Piece& piece, const Outline& track, const Instrument& sound, float volume) {
  const std::string& pattern = track.word(2);
  const int octave = int(findSetting(track, "octave", 3).value_or(track.key() == "bass" ? 2 : 4));
  for (std::size_t place = 0; place < piece.length; ++place) {
    const char step = pattern[place % pattern.size()];
    if (step == '.') continue;
    // A step lasts until the next one, also across the end of the pattern, because the search
    // wraps around. In "1...5..." both steps last 4 eighths.
    std::size_t held = 1;
    while (held < pattern.size() && pattern[(place + held) % pattern.size()] == '.') ++held;
    // A strum plays root, third and fifth together, and its step only marks the time. The chord is
    // that of the bar where the note starts, even if the note lasts into the next bar.
    for (const char note : track.key() == "strum" ? "135" : std::string(1, step))
      piece.play(sound, volume, place, held, piece.chords[place / 8].pitch(note, octave));
  }
}

}  // namespace

// Can be called for several sources, whose lines add up. Clips and music share one set of names,
// so a clip can't have the name of a piece of music. Families are kept in order, because find()
// takes the first match.
void SoundSource::read(const Outline& source) {
  for (const Outline& line : source.children) {
    const std::string& name = line.word(1);
    bool isNew = true;
    if (line.key() == "instrument")
      isNew = instruments_.try_emplace(name, readInstrument(line)).second;
    else if (line.key() == "clip" || line.key() == "music")
      isNew = sounds_.try_emplace(name, Sounds{line, line.key() == "music"}).second;
    else if (line.key() == "family")
      families_.push_back({name, {line, false}});
    else
      line.fail("expected \"instrument\", \"clip\", \"family\" or \"music\"");
    if (!isNew) line.fail(name + " is defined twice");
  }
}

std::vector<std::string> SoundSource::names() const {
  std::vector<std::string> names;
  for (const auto& [name, sounds] : sounds_) names.push_back(name);
  return names;
}

const SoundSource::Sounds* SoundSource::find(const std::string& name) const {
  if (const auto own = sounds_.find(name); own != sounds_.end()) return &own->second;
  const auto family =
      std::ranges::find_if(families_, [&](const auto& entry) { return matchesPattern(entry.first, name); });
  return family == families_.end() ? nullptr : &family->second;
}

int SoundSource::countChannels(const std::string& name) const {
  const Sounds* sounds = find(name);
  // Without a setting, music gets one channel and clips get two. An unknown name gets one.
  return sounds ? int(findSetting(sounds->line, "channels", 2).value_or(sounds->isMusic ? 1 : 2)) : 1;
}

std::string SoundSource::synthesise(const std::string& name) const {
  const Sounds* sounds = find(name);
  if (!sounds) throw std::runtime_error("there is no sound " + name);
  if (sounds->isMusic) return createMusic(sounds->line);
  if (sounds_.contains(name)) return clip(sounds->line, 1);
  // Vary the pitch by up to four semitones within a family of clips. The pitch only depends on the name, so that every
  // build has the same result.
  unsigned sum = 0;
  // Going through unsigned char gives the same sum whether or not plain char is signed, and
  // unsigned overflow simply wraps around.
  for (const char c : name) sum = sum * 31 + static_cast<unsigned char>(c);
  // The remainder from 0 to 8 becomes -4 to 4 semitones. It must be an int before the subtraction,
  // or small values would wrap around. A remainder of 8 multiplies the pitch by about 1.26.
  return clip(sounds->line, std::exp2(float(int(sum % 9) - 4) / 12));
}

const Instrument& SoundSource::findInstrument(const Outline& line, const std::string& name) const {
  const auto found = instruments_.find(name);
  if (found == instruments_.end()) line.fail("there is no instrument \"" + name + "\"");
  return found->second;
}

// Multiplies both ends of a slide by `shift`, which keeps the interval between them. "channels" is
// accepted here although only countChannels uses it.
std::string SoundSource::clip(const Outline& line, float shift) const {
  checkSettings(line, 2, {"channels", "level"});
  Synth synth;
  for (const Outline& voice : line.children) {
    Note note;
    note.pitch = note.endPitch = readPitch(voice, voice.word(1)) * shift;
    const auto to = std::ranges::find(voice.words, "to");
    if (to != voice.words.end())
      note.endPitch = readPitch(voice, voice.word(std::size_t(to - voice.words.begin()) + 1)) * shift;
    // With a slide, as in "growl A2 to D2 for 0.25", the settings begin at word 4. A "to" in any
    // other place is rejected as an unknown setting.
    checkSettings(voice, to == voice.words.begin() + 2 ? 4 : 2, {"at", "for", "volume", "times", "every"});
    note.start = findSetting(voice, "at", 2).value_or(0);
    note.length = findSetting(voice, "for", 2).value_or(0.2f);
    note.volume = findSetting(voice, "volume", 2).value_or(50) / 100;
    const int times = int(findSetting(voice, "times", 2).value_or(1));
    // By default, each repetition starts when the previous one ends.
    const float every = findSetting(voice, "every", 2).value_or(note.length);
    for (int i = 0; i < times; ++i, note.start += every) synth.play(findInstrument(voice, voice.key()), note);
  }
  return Synth::toWav(synth.samples(readLevel(line)));
}

std::string SoundSource::createMusic(const Outline& line) const {
  std::vector<Chord> chords;
  // Collects the chords first, because they determine the length of the piece that the other
  // tracks fill. They may therefore stand after those tracks, and several lines of chords are
  // joined.
  for (const Outline& track : line.children) {
    if (track.key() != "chords") continue;
    for (std::size_t i = 1; i < track.words.size(); ++i) chords.push_back(readChord(track, track.words[i]));
  }
  if (chords.empty()) line.fail("music needs chords");
  checkSettings(line, 2, {"tempo", "level"});
  // A beat lasts 60 / tempo seconds and an eighth is half of it, so the default tempo of 100 gives
  // 0.3 seconds.
  Piece piece{chords, 30 / findSetting(line, "tempo", 2).value_or(100)};
  for (const Outline& track : line.children) {
    if (track.key() == "chords") continue;
    const Instrument& sound = findInstrument(track, track.word(1));
    const bool isMelody = track.key() == "melody";
    // In tracks other than melodies, word 2 is the pattern, so their settings begin one word
    // later.
    checkSettings(track, isMelody ? 2 : 3, {"volume", "octave"});
    const float volume = findSetting(track, "volume", 2).value_or(30) / 100;
    (isMelody ? playMelody : playPattern)(piece, track, sound, volume);
  }
  return Synth::toWav(piece.synth.samples(readLevel(line)));
}

}  // namespace talvora::pipeline
