"""Music, as Ogg Vorbis files whose end leads into their beginning: tracks of notes, each played by a voice."""
import functools
import itertools
import subprocess

from recipes import sounds


def play(mix, beat, beats, notes, step=1, **tone):
    """Plays the notes over and over until the piece is full."""
    words = notes.replace("|", " ").split()

    @functools.cache
    def sound(note, seconds):
        return sounds.voice(**{"length": seconds, **tone, **({} if note == "x" else {"pitch": note})})

    for index in range(round(beats / step)):
        word = words[index % len(words)]
        if word in ("-", "."):
            continue
        held = len(list(itertools.takewhile("-".__eq__, words[index % len(words) + 1:])))
        for note in word.split("+"):
            sounds.add(mix, index * step * beat, sound(note, (1 + held) * step * beat))


def make(stamp, tracks, tempo=120, beats=32, echo=None, volume=0.5):
    mix, length = [], round(beats * 60 / tempo * sounds.RATE)
    for track in tracks:
        play(mix, 60 / tempo, beats, **track)
    # What rings on beyond the end is heard at the beginning.
    loop = [0] * length
    for index, sample in enumerate(sounds.with_echo(mix, echo)):
        loop[index % length] += sample
    return subprocess.run(["oggenc", "--quiet", "--serial", "1", "--comment", f"made={stamp}", "-"],
                          input=sounds.wav(stamp, loop, volume), capture_output=True, check=True).stdout
