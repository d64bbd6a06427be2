namespace Casolet.Base;

/// <summary>Predefined wait times for routines.</summary>
public static class G
{
    public static readonly Wait QuarterSeconds = Wait.Seconds(0.25);
    public static readonly Wait HalfSeconds = Wait.Seconds(0.5);
    public static readonly Wait OneSecond = Wait.Seconds(1);
    public static readonly Wait TwoSeconds = Wait.Seconds(2);
    public static readonly Wait ThreeSeconds = Wait.Seconds(3);
    public static readonly Wait FiveSeconds = Wait.Seconds(5);
    public static readonly Wait TenSeconds = Wait.Seconds(10);
}
