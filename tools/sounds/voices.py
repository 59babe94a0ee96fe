#!/usr/bin/env python3
"""Ridar's voice: the letters and numbers of the balls, and a few exclamations.

apt-get install festival festvox-us-slt-hts espeak-ng praat sox vorbis-tools python3-numpy python3-scipy
voices.py [LANGUAGE…]
"""
import subprocess
import sys
import tempfile
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy as np
from scipy import signal

import audio

ONES = "one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen".split()
TENS = "twenty thirty forty fifty sixty seventy".split()

# Speed, and where the pitch begins and ends: a letter leads on to its number, a number comes to its end, an exclamation soars.
LEADS_ON, ENDS, SOARS = (0.8, 0.97, 1.12), (1.0, 1.1, 0.88), (1.0, 1.0, 1.22)

# The English voice is duller than the other, and has to be heard above the effects as well.
CLARITY = {"en": 2.4, "de": 0.35}

LOUDNESS = -20.5

# A faint crackle comes before many words: that is no speech yet.
FLOOR = -36

EXCLAMATIONS = {
    "en": {
        "bingo": "bingo!", "bingos": "more bingos!", "blackout": "blackout!", "jackpot": "jackpot!", "ready": "ready?", "go": "go!",
        "last-bingos": "last bingos!", "last-balls": "last balls!", "lucky-shot": "lucky shot!", "level-up": "level up!",
        "well-done": "well done!", "hello": "hello!", "oh-no": "oh no!",
    },
    "de": {
        "bingo": "Bingo!", "bingos": "Noch mehr Bingos!", "blackout": "Alles voll!", "jackpot": "Jackpot!", "ready": "Bereit?", "go": "Los!",
        "last-bingos": "Die letzten Bingos!", "last-balls": "Die letzten Kugeln!", "lucky-shot": "Glücksschuss!", "level-up": "Neue Stufe!",
        "well-done": "Gut gemacht!", "hello": "Hallo!", "oh-no": "Oh nein!",
    },
}


def number(n):
    return ONES[n - 1] if n < 20 else " ".join([TENS[n // 10 - 2]] + ([ONES[n % 10 - 1]] if n % 10 else []))


def speak(language, text, path):
    if language == "en":
        subprocess.run(["text2wave", "-eval", "(voice_cmu_us_slt_arctic_hts)", "-o", path], input=text, text=True, check=True, stderr=subprocess.DEVNULL)
    else:
        subprocess.run(["espeak-ng", "-v", f"{language}+f2", "-s", "150", "-w", path, text], check=True)


def shape(sound, clarity):
    """Warm below, clear above, as if he stood in the room."""
    sound = signal.sosfilt(signal.butter(2, 140, "high", fs=audio.RATE, output="sos"), sound)
    warm = signal.sosfilt(signal.butter(1, [250, 700], "band", fs=audio.RATE, output="sos"), sound)
    clear = signal.sosfilt(signal.butter(1, [2000, 7000], "band", fs=audio.RATE, output="sos"), sound)
    sound = sound + 0.2 * warm + clarity * clear
    sound = np.tanh(1.2 * sound / np.abs(sound).max())
    sound = np.concatenate([sound, np.zeros(int(0.06 * audio.RATE))])
    room = sound.copy()
    for delay, amount in (0.011, 0.07), (0.019, 0.05):
        d = int(delay * audio.RATE)
        room[d:] += amount * sound[:-d]
    return room


def make(job):
    language, name, text, tone = job
    with tempfile.TemporaryDirectory() as folder:
        word, fox = Path(folder, "word.wav"), Path(folder, "fox.wav")
        speak(language, text, word)
        subprocess.run(["praat", "--run", Path(__file__).with_name("fox.praat"), word, fox, "1.16", "315", "1.5", *map(str, tone)], check=True)
        word = audio.trim(shape(audio.trim(audio.read(fox), FLOOR, before=0.03), CLARITY[language]), FLOOR, before=0.01)
        audio.write(f"voices/voices_new_{language}/{name}", audio.louder(word, LOUDNESS - audio.loudness_of_word(word), peak=0.7), quality=3)


def main():
    for language in sys.argv[1:] or EXCLAMATIONS:
        jobs = [(language, letter, f"{letter}.", LEADS_ON) for letter in "BINGO"]
        jobs += [(language, f"{n}-1", f"{number(n)}." if language == "en" else str(n), ENDS) for n in range(1, 76)]
        jobs += [(language, name, text, SOARS) for name, text in EXCLAMATIONS[language].items()]
        with ThreadPoolExecutor() as threads:
            list(threads.map(make, jobs))


main()
