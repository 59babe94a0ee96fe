using System.Numerics;

namespace Ridar;

/// <summary>Angles are in degrees and turn counter-clockwise, from the right.</summary>
public static class UtilsMath
{
    /// <summary>Carries a value from one range into another. What lies outside the one lies outside the other.</summary>
    public static float Map(float value, float fromMin, float fromMax, float toMin, float toMax) =>
        (value - fromMin) / (fromMax - fromMin) * (toMax - toMin) + toMin;

    public static Vector2 MapVec2(Vector2 vec, Vector2 fromMin, Vector2 fromMax, Vector2 toMin, Vector2 toMax) =>
        (vec - fromMin) / (fromMax - fromMin) * (toMax - toMin) + toMin;

    public static Vector3 MapVec3(Vector3 vec, Vector3 fromMin, Vector3 fromMax, Vector3 toMin, Vector3 toMax) =>
        (vec - fromMin) / (fromMax - fromMin) * (toMax - toMin) + toMin;

    public static Vector4 MapVec4(Vector4 vec, Vector4 fromMin, Vector4 fromMax, Vector4 toMin, Vector4 toMax) =>
        (vec - fromMin) / (fromMax - fromMin) * (toMax - toMin) + toMin;

    public static Vector2 PolarToCartesian(float radius, float polarAngle) => rotateVector2D(new(radius, 0), polarAngle);

    /// <summary>The angle is between -90 and 270.</summary>
    public static void CartesianToPolar(Vector2 cartesianCoordinates, out float polarRadius, out float polarAngle)
    {
        polarRadius = cartesianCoordinates.Length();
        polarAngle = float.RadiansToDegrees(MathF.Atan2(cartesianCoordinates.Y, cartesianCoordinates.X));
        if (polarAngle <= -90 && cartesianCoordinates.X <= 0)
            polarAngle += 360;
    }

    public static Vector2 rotateVector2D(Vector2 vectorToRotate, float degrees)
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(vectorToRotate.X * cos - vectorToRotate.Y * sin, vectorToRotate.X * sin + vectorToRotate.Y * cos);
    }

    /// <summary>A way from the start to the end that swings out to one side like half a heart, with a point every so many of its 180 degrees.</summary>
    public static List<Vector3> calculateCardiodCurve(Vector3 startPosition, Vector3 endPosition, float degreeStep)
    {
        if (!(degreeStep > 0))
            throw new ArgumentException("DegreeStep must be a positive value", nameof(degreeStep));
        Vector2 back = (startPosition - endPosition).AsVector2();
        List<Vector3> points = [startPosition];
        for (int i = 1; i * degreeStep <= 180; i++)
        {
            float reach = (1 - MathF.Cos(float.DegreesToRadians(i * degreeStep))) / 2;
            points.Add(startPosition + rotateVector2D(back * reach, i * degreeStep).AsVector3());
        }
        return points;
    }
}
