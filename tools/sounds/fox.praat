# Gives a spoken word the size of a small fox: a shorter throat, a higher and livelier pitch that rises or falls towards the end.
form Fox
    sentence From word.wav
    sentence To fox.wav
    real Throat 1.22
    real Pitch 330
    real Liveliness 1.6
    real Speed 1.0
    real Start 1.0
    real End 1.0
endform
word = Read from file: from$
fox = Change gender: 75, 500, throat, pitch, liveliness, 1 / speed
length = Get total duration
manipulation = To Manipulation: 0.01, 120, 800
tier = Extract pitch tier
Formula: "self * (start + (end - start) * x / length)"
selectObject: manipulation, tier
Replace pitch tier
selectObject: manipulation
sung = Get resynthesis (overlap-add)
Scale peak: 0.9
Save as WAV file: to$
